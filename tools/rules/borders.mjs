/*
 * Lint rule that places a file and each module it imports in a layer, a family and an area, and
 * reports imports that cross a border. The linted file's layer is settled once; one shared check
 * then resolves the path of each import, re-export or import() and compares both ends.
 */
import { existsSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'
import { fromRoot, resolveImport, root, slashed } from '../files.mjs'

/**
 * Imports go one way: each layer may use those before it. An area uses its own files and src/pages/<family>/shared, the
 * family being the first folder under src/pages. Everything else goes by name.
 */
const LAYERS = ['src/contracts', 'src/common', 'src/bridge', 'src/components', 'packages', 'src/pages', 'src/app']

/**
 * The index in LAYERS, so a higher number may import a lower one: src/common/x.ts gives 1,
 * src/app/x.ts gives 6, and a file in no layer gives -1.
 */
const layerOf = (file) => LAYERS.findIndex((layer) => fromRoot(file).startsWith(`${layer}/`))

function areaOf(file) {
  // Climbs from the file's own folder to the nearest one that holds an area.ts and stops before
  // the root, so a file in no area gives ''.
  for (let dir = dirname(file); dir.length > root.length; dir = dirname(dir))
    if (existsSync(join(dir, 'area.ts'))) return dir
  return ''
}

const familyOf = (file) => fromRoot(file).match(/^src\/pages\/([^/]+)\//)?.[1]
const isShared = (file) => /^src\/pages\/[^/]+\/shared\//.test(fromRoot(file))

export const borders = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      up: '{{from}} must not import from {{to}}: call it by name (dispatch, openPage), or move what both need to src/common',
      area: "another area is reached by name (dispatch, openPage), not by import; what a family's areas share stands in its shared/",
      family: 'another family is reached by name (dispatch, openPage), not by import',
      local: 'the local site and the tools are no part of the app',
    },
  },
  create(context) {
    const file = slashed(context.filename)
    const from = layerOf(file)
    if (from < 0 || /\.(test|walk)\.ts$|\/(site|everyPage)\//.test(file)) return {}
    const check = (node, source) => {
      // A query is no part of the path: './a.svg?raw' is resolved as './a.svg'. An export without
      // a source and an import() of a computed path have no string here and are passed over.
      const target = typeof source?.value === 'string' && resolveImport(file, source.value.split('?')[0])
      if (!target) return
      if (/^(local|tools)\//.test(fromRoot(target))) context.report({ node, messageId: 'local' })
      const to = layerOf(target)
      if (to > from) context.report({ node, messageId: 'up', data: { from: LAYERS[from], to: LAYERS[to] } })
      if (to < 0 || LAYERS[from] === 'src/app') return
      // The made-up name 'x' lets the search start at the target itself, so an import that
      // resolves to an area's folder counts as that area.
      const [family, area] = [familyOf(target), areaOf(join(target, 'x'))]
      if (family && family !== familyOf(file)) context.report({ node, messageId: 'family' })
      else if (area && area !== areaOf(file) && !isShared(target)) context.report({ node, messageId: 'area' })
    }
    return {
      ImportDeclaration: (node) => check(node, node.source),
      ExportNamedDeclaration: (node) => check(node, node.source),
      ExportAllDeclaration: (node) => check(node, node.source),
      ImportExpression: (node) => check(node, node.source),
    }
  },
}
