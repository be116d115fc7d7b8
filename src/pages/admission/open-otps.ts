import type { OpenOtp, Session } from '../../core/session';

/** What is kept as `open_otps`, the latest first. */
export async function openOtps(session: Session): Promise<OpenOtp[]> {
  const { open_otps } = await session.read('open_otps');
  // An earlier version kept the codes alone.
  return (open_otps ?? []).map((open) =>
    typeof open === 'string' ? { otp: open, applicant_name: '' } : open,
  );
}
