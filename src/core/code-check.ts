import type { Answer } from './server';

/**
 * For a one-time code, which works only once. When the answer to it was lost and it is sent again, it
 * `mayBeUsed`: a refusal then does not tell that it is wrong.
 *
 *     private readonly checked = codeCheck();
 *     // ask: (_, otp: string) => this.checked(otp, this.userauth.otp({ otp })),
 */
export function codeCheck() {
  const unanswered = new Set<string>();
  return async <Reply extends Answer>(code: string, answer: Promise<Reply>) => {
    const wasLost = unanswered.has(code);
    unanswered.add(code);
    const reply = await answer;
    if (!wasLost) unanswered.delete(code);
    return { ...reply, mayBeUsed: wasLost && reply.status === '400' };
  };
}
