/**
 * The registry of the blocks: each is a folder `blocks/<Name>/` with a component `<Name>.vue`, and what lies beside that is
 * the block's own. From the files that were found to the component's file by registered name.
 */
export function blockFiles(files: readonly string[]): Map<string, string> {
  const found = new Map<string, string>()
  for (const file of files) {
    const [, name, component] = /\/blocks\/([^/]+)\/([^/]+)\.vue$/.exec(file) ?? []
    if (!name || name !== component) continue
    const other = found.get(name)
    if (other) throw new Error(`two blocks are called ${name}: ${other} and ${file}`)
    found.set(name, file)
  }
  return found
}
