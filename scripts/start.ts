// What `npm start` runs once everything is installed: the app, served by the demo institute. Edits
// of the app show by themselves, and the institute keeps its records.
import { parseArgs } from 'node:util';
import { type InstituteOptions, startInstitute } from '../institute/server.ts';
import { watchApp } from './watch.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4200' },
    group: { type: 'boolean' },
    key: { type: 'string', default: 'velo-group' },
  },
});

const group = values.key;
const { url } = await startOnFreePort(Number(values.port), {
  app: await watchApp(),
  ...(values.group && { group, settings: { school: group } }),
});
console.log(`
  Velo is ready: ${url}

  ${values.group ? 'Choose an institute from the list' : 'Institute  demo'}

  Role       User name   Password
  Student    student     velo123
  Parent     parent      velo123
  Employee   employee    velo123
  Admin      admin       velo123
  Applicant  applicant   velo123
  Guard      guard       velo123

  One-time codes appear below. Ctrl+C ends it.
`);

/** The port asked for, or the next free one. */
async function startOnFreePort(port: number, options: InstituteOptions) {
  for (; ; port++) {
    try {
      return await startInstitute({ ...options, port });
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    }
  }
}
