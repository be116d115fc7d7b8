import angular from 'angular-eslint';
import { defineConfig } from 'eslint/config';
import typescript from 'typescript-eslint';

/** The rooms of the app, from the top. Each may import from those after it, never the other way. */
const rooms = ['shell', 'pages', 'components', 'services', 'core', 'device'];

const ionic = {
  name: '@ionic/angular',
  message:
    "Import each piece from its own file, such as '@ionic/angular/ion-button': the whole package would land in the first download.",
  allowTypeImports: true,
};

const arrows = rooms.slice(1).map((room, i) => ({
  files: [`src/${room}/**/*.ts`],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        paths: [ionic],
        patterns: [
          {
            regex: `^(\\.\\./)+(${rooms.slice(0, i + 1).join('|')})/`,
            message: `${room}/ knows nothing of the rooms above it. See CONTRIBUTING.md.`,
          },
          ...(room === 'pages'
            ? [
                {
                  regex: '^(\\.\\./)+(?!components|services|core|device)[^.]+/[^.]+$',
                  message: 'Screens open each other by name, through Navigation.',
                },
              ]
            : []),
        ],
      },
    ],
  },
}));

/** Texts that would stay English in every language. */
const literals = (...selectors) => ({
  'no-restricted-syntax': [
    'error',
    ...selectors.map((selector) => ({
      selector,
      message: "What users read stands in assets/i18n, for all languages: 'app.ok' | text.",
    })),
  ],
});
/** Keys of texts and addresses of pictures are none, nor is the app's own name. */
const words = '[value=/[a-z]/i]:not([value=/^(Velo$|[^.]+[.][^. ])/])';
const templateLiterals = literals(
  `Text${words}`,
  'BoundText[value.source=/(^|}})[^{]*[a-z]{2}[^{]*({{|$)/i]',
  `TextAttribute[name=/^(alt|aria-label|heading|label|placeholder|text|title)$/]${words}`,
);
const codeLiterals = literals(
  ...[
    'CallExpression[callee.object.property.name=/^(alerts|notes)$/]',
    'Property[key.name=/^(button|header|label|missing|question|text|title)$/]',
  ]
    // What the text depends on is given to a function.
    .flatMap((place) => [place, `${place} > ArrowFunctionExpression`])
    .flatMap((place) => [
      `${place} > Literal${words}`,
      `${place} > ArrayExpression > Literal${words}`,
    ]),
);

export default defineConfig(
  { ignores: ['dist/', 'node_modules/', '.angular/', 'android/', 'ios/'] },
  {
    files: ['**/*.ts'],
    extends: [typescript.configs.recommendedTypeChecked, typescript.configs.stylisticTypeChecked],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      '@typescript-eslint/no-restricted-imports': ['error', { paths: [ionic] }],
      '@typescript-eslint/prefer-nullish-coalescing': 'off',
      // The framework does not wait for its hooks, and they may be async.
      '@typescript-eslint/no-misused-promises': [
        'error',
        { checksVoidReturn: { inheritedMethods: false } },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: codeLiterals,
  },
  ...arrows,
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // Items and buttons of the framework answer to the keyboard by themselves.
      '@angular-eslint/template/click-events-have-key-events': 'off',
      '@angular-eslint/template/interactive-supports-focus': 'off',
      ...templateLiterals,
    },
  },
);
