/*
 * These settings decide which mistakes stop a lint run across the project. Presets for TypeScript
 * and Vue come first, and the project's own rules follow, because a later entry overrides an
 * earlier one for the same file. Three rules written in this project are registered under the
 * prefix "app". Two of them hold everywhere, while "app/requests" is switched on just for the
 * shipped sources and off again for three files that move data to and from addresses they are
 * given.
 */
import pluginVue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'
import { borders } from './tools/rules/borders.mjs'
import { componentNames } from './tools/rules/componentNames.mjs'
import { requests } from './tools/rules/requests.mjs'

/**
 * Written as a fragment, since it serves both as a whole message and in the middle of the sentence
 * about await outside functions. A new wording has to fit both places.
 */
const OLD_WEB_VIEWS = 'missing in the oldest web views we serve'

/**
 * Order carries meaning here. The first object holds nothing but "ignores", which takes those
 * folders out of the whole run; beside other keys, as in the block for shipped sources, "ignores"
 * narrows that one block. The entry that turns "app/requests" off must stay below the one that
 * turns it on, or the three files would be reported again.
 */
export default tseslint.config(
  { ignores: ['dist', 'node_modules', '.cache', 'public', 'local/media'] },
  ...tseslint.configs.recommended,
  // The Vue preset stands after the TypeScript one, or .vue files don't parse.
  ...pluginVue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: tseslint.parser } } },
  {
    plugins: { app: { rules: { borders, componentNames, requests } } },
    rules: {
      'app/borders': 'error',
      'app/componentNames': 'error',
      'no-empty': ['error', { allowEmptyCatch: false }],
      'no-restricted-imports': [
        'error',
        {
          paths: [{ name: 'vant', message: "import single controls: 'vant/es/button'" }],
          patterns: [
            {
              group: ['vant/*/*/style', 'vant/*/*/style/index*'],
              message: "brings the icon font: import 'vant/es/<control>/index.css'",
            },
          ],
        },
      ],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
      'vue/attributes-order': 'off',
      'vue/require-default-prop': 'off',
      'vue/component-definition-name-casing': 'off',
      // Server markup comes in only through the sanitiser; each place says so in a disabling comment.
      'vue/no-v-html': 'error',
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}', 'packages/**/*.{ts,vue}', 'sign-on/**/*.ts'],
    ignores: ['**/*.test.ts', '**/*.walk.ts', '**/site/**'],
    rules: {
      // What the type check can't refuse, as the browser's own types hold the newest functions.
      'no-restricted-globals': [
        'error',
        ...['structuredClone', 'requestIdleCallback', 'BroadcastChannel', 'reportError'].map((name) => ({
          name,
          message: OLD_WEB_VIEWS,
        })),
      ],
      'no-restricted-properties': [
        'error',
        ...[
          ['AbortSignal', 'timeout'],
          ['AbortSignal', 'any'],
          ['crypto', 'randomUUID'],
          ['navigator', 'locks'],
          ['URL', 'canParse'],
        ].map(([object, property]) => ({ object, property, message: OLD_WEB_VIEWS })),
      ],
      'app/requests': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: ':matches(AwaitExpression, ForOfStatement[await=true]):not(:function *)',
          message: `await outside functions is ${OLD_WEB_VIEWS}, and splits the entry`,
        },
      ],
    },
  },
  {
    // They read and carry files, from and to addresses that stand in the data.
    files: [
      'src/common/settings/readFile.ts',
      'src/components/study/links/markSheet.ts',
      'src/bridge/upload/uploadWork.ts',
    ],
    rules: { 'app/requests': 'off' },
  },
)
