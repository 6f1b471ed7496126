/**
 * The registry of the blocks: each is a folder `blocks/<Name>/` with a component `<Name>.vue`, and what lies beside that is
 * the block's own. From the files that were found to the component's file by registered name. Of two with one name the
 * first stays, so that one developer's slip takes no page from the others; `npm test` refuses it.
 */
export function blockFiles(files: readonly string[]): Map<string, string> {
  const found = new Map<string, string>()
  for (const file of files) {
    const [, name, component] = /\/blocks\/([^/]+)\/([^/]+)\.vue$/.exec(file) ?? []
    if (!name || name !== component) continue
    const other = found.get(name)
    if (other) console.error(`two blocks are called ${name}: ${other} and ${file}, which is left out`)
    else found.set(name, file)
  }
  return found
}
