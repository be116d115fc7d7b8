import type { Answer } from './server';

/**
 * For a one-time code, which works only once. Whoever comes back to an accepted one and sends it again
 * goes on with the first answer. When the answer was lost, it `mayBeUsed`: a refusal then does not tell
 * that it is wrong.
 *
 *     private readonly checked = codeCheck();
 *     // ask: (_, otp: string) => this.checked(otp, () => this.userauth.otp({ otp })),
 */
export function codeCheck() {
  const unanswered = new Set<string>();
  const accepted = new Map<string, Answer>();
  return async <Reply extends Answer>(code: string, ask: () => Promise<Reply>) => {
    const wasLost = unanswered.has(code);
    unanswered.add(code);
    const reply = (accepted.get(code) as Reply | undefined) ?? (await ask());
    if (reply.status === '200') accepted.set(code, reply);
    if (!wasLost) unanswered.delete(code);
    return { ...reply, mayBeUsed: wasLost && reply.status === '400' };
  };
}
