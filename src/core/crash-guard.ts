import { reportCrash } from '../device/crash-reports';

/**
 * Runs the work with which a screen starts. What breaks in it is reported with the two details,
 * not shown: the screen stays as far as it got.
 */
export async function crashGuard<Result>(
  details: [screen: string, work: string],
  work: () => Result | Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await work();
  } catch (error) {
    await reportCrash(error, ...details);
    return undefined;
  }
}
