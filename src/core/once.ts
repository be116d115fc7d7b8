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

/**
 * Many people tap twice, and an answer may be quicker than their second tap. Until this resolves, a tap
 * may be the second half of the latest one. Whoever enters something in between means the next one.
 */
export function doubleTapOver() {
  return new Promise<void>((resolve) => {
    const done = () => {
      removeEventListener('input', done, true);
      resolve();
    };
    setTimeout(done, 300);
    addEventListener('input', done, true);
  });
}
