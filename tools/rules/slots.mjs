/*
 * Finds content that a component's template hands to a slot the used component doesn't have. All
 * components are parsed first, so that each tag can be followed through the script's imports to
 * the other component's elements. The slot names offered there are then compared with those filled
 * here.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path/posix'
import { parse } from 'vue/compiler-sfc'
import { filesIn, fromRoot, resolveImport, root } from '../files.mjs'

/**
 * The numbers by which Vue's template compiler tells its nodes apart. A prop that is no directive
 * is a plain attribute.
 */
const ELEMENT = 1
const DIRECTIVE = 7

/** @typedef {import('@vue/compiler-core').TemplateChildNode} Node */
/** @typedef {import('@vue/compiler-core').ElementNode} Element */

/** @param {Node[]} nodes @returns {Element[]} */
const elementsIn = (nodes) =>
  nodes.flatMap((node) => (node.type === ELEMENT ? [node, ...elementsIn(node.children)] : []))

/** What a component offers; "*": names that only come at run time. @param {Element[]} elements */
const offered = (elements) =>
  elements
    .filter(({ tag }) => tag === 'slot')
    .map(({ props }) => {
      // A slot's name comes either as name="x", an attribute, or as :name="x", a directive whose
      // argument is 'name'.
      const name = props.find((prop) =>
        prop.type === DIRECTIVE ? prop.arg?.loc.source === 'name' : prop.name === 'name',
      )
      if (!name) return 'default'
      return name.type === DIRECTIVE ? '*' : (name.value?.content ?? 'default')
    })

/** @param {Element} element */
const filled = ({ children }) =>
  children
    .flatMap((child) => (child.type === ELEMENT && child.tag === 'template' ? child.props : []))
    .flatMap((prop) =>
      prop.type === DIRECTIVE && prop.name === 'slot' && prop.arg?.type === 4 && prop.arg.isStatic
        ? [prop.arg.content]
        : [],
    )

/** @param {Record<string, string>} sources the text of each component, by its path @returns {string[]} */
export function lostSlots(sources) {
  const parts = new Map(
    Object.entries(sources).map(([file, source]) => {
      const { template, scriptSetup } = parse(source, { sourceMap: false }).descriptor
      return [file, { elements: elementsIn(template?.ast?.children ?? []), script: scriptSetup?.content ?? '' }]
    }),
  )
  return [...parts].flatMap(([file, { elements, script }]) => {
    // Leads from the tag to a key of parts: './Frame.vue' imported as Frame in a/Bad.vue gives
    // a/Frame.vue. A tag without such an import finds no entry and is passed over.
    const imports = new Map(
      [...script.matchAll(/^import (\w+) from '(.+\.vue)'/gm)].map(([, name, path]) => [
        name,
        fromRoot(resolveImport(join(root, file), path)),
      ]),
    )
    return elements.flatMap((element) => {
      const target = parts.get(imports.get(element.tag) ?? '')
      // Without template elements there is nothing to tell which slots exist, so nothing is
      // reported.
      if (!target?.elements.length) return []
      const slots = offered(target.elements)
      // One slot named at run time could bear any name, so none can be called lost.
      return slots.includes('*')
        ? []
        : filled(element)
            .filter((name) => !slots.includes(name))
            .map((name) => `${file}: ${element.tag} has no slot "${name}"`)
    })
  })
}

export const findLostSlots = () =>
  lostSlots(
    Object.fromEntries(
      ['src', 'packages']
        .flatMap(filesIn)
        .filter((file) => file.endsWith('.vue') && !file.includes('/node_modules/'))
        .map((file) => [file, readFileSync(join(root, file), 'utf8')]),
    ),
  )
