import Quill, { Parchment } from 'quill'
import { Divider, Table } from './tables'

type Definition = Parchment.RegistryDefinition & { requiredContainer?: Definition }

const BASE = [
  ...['block', 'break', 'container', 'cursor', 'inline', 'scroll', 'text'].map((name) => `blots/${name}`),
  ...['bold', 'italic', 'underline', 'strike', 'script', 'link', 'code', 'code-block', 'blockquote'].map(
    (name) => `formats/${name}`,
  ),
  ...['header', 'list', 'indent', 'image'].map((name) => `formats/${name}`),
  ...['color', 'background', 'direction'].map((name) => `attributors/style/${name}`),
]

/** Any value: what another editor has set stays as it is. */
const { INLINE, BLOCK } = Parchment.Scope
const styles = [
  new Parchment.StyleAttributor('size', 'font-size', { scope: INLINE }),
  new Parchment.StyleAttributor('font', 'font-family', { scope: INLINE }),
  new Parchment.StyleAttributor('line-height', 'line-height', { scope: INLINE }),
  new Parchment.StyleAttributor('align', 'text-align', { scope: BLOCK, whitelist: ['right', 'center', 'justify'] }),
]

/**
 * The formats of one editor. Each has its own: registered for the whole app, the "video" of one would turn that of
 * another into an empty frame.
 */
export function makeRegistry(...own: Parchment.RegistryDefinition[]): Parchment.Registry {
  const registry = new Parchment.Registry()
  for (const name of BASE)
    for (let format = Quill.import(name) as Definition | undefined; format; format = format.requiredContainer)
      registry.register(format)
  registry.register(...styles, Table, Divider, ...own)
  return registry
}
