// What `npm start` runs once everything is installed: the app, served by the demo institute.
import { buildApp } from './build.ts';

process.argv.splice(2, 0, await buildApp());
await import('../institute/main.ts');
