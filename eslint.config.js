import pluginVue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'
import { borders } from './tools/borders.mjs'

export default tseslint.config(
  { ignores: ['dist', 'node_modules', '.cache', 'public', 'local/media'] },
  ...tseslint.configs.recommended,
  // The Vue preset stands after the TypeScript one, or .vue files don't parse.
  ...pluginVue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: tseslint.parser } } },
  {
    plugins: { app: { rules: { borders } } },
    rules: {
      'app/borders': 'error',
      'no-empty': ['error', { allowEmptyCatch: false }],
      'no-restricted-globals': ['error', { name: 'structuredClone', message: 'missing in the oldest web views we serve' }],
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
      // Server markup comes in only through the sanitiser; each place says so in a disabling comment.
      'vue/no-v-html': 'error',
      'vue/block-order': ['error', { order: ['script', 'template', 'style'] }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}', 'packages/**/*.{ts,vue}', 'sign-on/**/*.ts'],
    ignores: ['**/*.test.ts', '**/*.walk.ts', '**/site/**'],
    rules: { 'no-restricted-syntax': ['error', { selector: 'Program > ExpressionStatement > AwaitExpression, Program > VariableDeclaration > VariableDeclarator > AwaitExpression', message: 'await outside functions is missing in the oldest web views and splits the entry' }] },
  },
)
