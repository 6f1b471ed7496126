import { basename } from 'node:path'

const plain = (name) => name.replaceAll('-', '').toLowerCase()

/**
 * The developer tools then lead to the right file. Where routes, stored pages or other systems know a component by a name
 * that its file can't bear, a disabling comment says so.
 */
export const componentNames = {
  meta: {
    type: 'suggestion',
    schema: [],
    messages: { name: "the file is called {{file}}: call it {{name}}.vue, or drop the component's name" },
  },
  create: (context) => ({
    'CallExpression[callee.name=defineOptions] > ObjectExpression > Property[key.name=name]'({ value: node }) {
      const [file, name] = [basename(context.filename), String(node.value)]
      if (plain(`${name}.vue`) !== plain(file)) context.report({ node, messageId: 'name', data: { file, name } })
    },
  }),
}
