// What `npm run phones` runs once the app is built: brings it into the projects for Android and iOS.
import { execFileSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';

const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
const project = 'ios/App/App.xcodeproj/project.pbxproj';
// Android's project reads it by itself.
writeFileSync(
  project,
  readFileSync(project, 'utf8').replace(/(MARKETING_VERSION = ).*;/g, `$1${version};`),
);

execFileSync('cap', ['sync'], { stdio: 'inherit' });
