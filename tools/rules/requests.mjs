const METHODS = ['get', 'post', 'put', 'delete', 'request']
/** Services under roots of their own; every other path goes through `servicePath`. */
const ELSEWHERE = /^(https?:|gwapi\/|davinci\/)/

/** What is written out at the place of an address, also on both sides of a choice. */
function writtenIn(node) {
  if (node?.type === 'ConditionalExpression') return [...writtenIn(node.consequent), ...writtenIn(node.alternate)]
  if (node?.type === 'ObjectExpression') return writtenIn(node.properties.find(({ key }) => key?.name === 'url')?.value)
  if (node?.type === 'TemplateLiteral') return [node.quasis[0].value.raw]
  return typeof node?.value === 'string' ? [node.value] : []
}

/** Whoever looks for what the app asks a service finds it in the `*.api.ts` files, with its path in one form. */
export const requests = {
  meta: {
    type: 'suggestion',
    schema: [],
    messages: {
      place: 'requests stand as typed functions in a <name>.api.ts; those of blocks in the api/ of their package',
      form: "the path of a service: http.{{method}}(servicePath('…'))",
    },
  },
  create(context) {
    return {
      CallExpression(node) {
        const { object, property } = node.callee
        if (object?.name !== 'http' || !METHODS.includes(property?.name)) return
        if (!context.filename.endsWith('.api.ts')) context.report({ node, messageId: 'place' })
        if (writtenIn(node.arguments[0]).some((path) => path && !ELSEWHERE.test(path)))
          context.report({ node, messageId: 'form', data: { method: property.name } })
      },
    }
  },
}
