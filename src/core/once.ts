/** Lets an action run only once at a time: further taps do nothing until it has ended. */
export function once<Given extends unknown[]>(action: (...given: Given) => Promise<void>) {
  let running = false;
  return async (...given: Given) => {
    if (running) return;
    running = true;
    try {
      await action(...given);
    } finally {
      running = false;
    }
  };
}
