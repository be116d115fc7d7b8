// What `npm run phones` runs once the app is built: brings it into the projects for Android and iOS.
import { execFileSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';

const parse = (file: string) => JSON.parse(readFileSync(file, 'utf8')) as Record<string, string>;

// Android's project reads them by itself.
const project = 'ios/App/App.xcodeproj/project.pbxproj';
const settings = readFileSync(project, 'utf8')
  .replace(/(MARKETING_VERSION = ).*;/g, `$1${parse('package.json').version};`)
  .replace(/(PRODUCT_BUNDLE_IDENTIFIER = ).*;/g, `$1${parse('capacitor.config.json').appId};`);
writeFileSync(project, settings);

execFileSync('cap', ['sync'], { stdio: 'inherit' });
