import type { Answer } from './server';

/**
 * For a one-time code, which works only once. Whoever comes back to an accepted one and sends it again
 * goes on with the first answer. When the answer was lost, it `mayBeUsed`: a refusal then does not tell
 * that it is wrong. It proves something of one person alone: `proof` names both.
 *
 *     private readonly checked = codeCheck();
 *     // ask: (_, otp: string) => this.checked(`${mobile} ${otp}`, () => this.userauth.otp({ otp })),
 */
export function codeCheck() {
  const unanswered = new Set<string>();
  const accepted = new Map<string, Answer>();
  return async <Reply extends Answer>(proof: string, ask: () => Promise<Reply>) => {
    const wasLost = unanswered.has(proof);
    unanswered.add(proof);
    const reply = (accepted.get(proof) as Reply | undefined) ?? (await ask());
    if (reply.status === '200') accepted.set(proof, reply);
    if (!wasLost) unanswered.delete(proof);
    return { ...reply, mayBeUsed: wasLost && reply.status === '400' };
  };
}
