/** The sign-in page as one file too. Merging what other pages share breaks them: files then need each other while they start. */
const SIGN_IN = /\/src\/((common\/session\/signIn|components\/Agreement)\/\w+(\.api)?\.(ts|vue)|components\/Popup\/useSubmit|pages\/login\/index\/(\w+\.|components\/LoginHeader))/

/**
 * How the build cuts the app into files. A phone far from the server pays for each further one, so the start is one,
 * with a second for the little that the sign-on pages need too. (The bundler's own '$initial' would put these pages'
 * code into the app's start, and run it there.)
 * @param {string[]} pages the app's first
 */
export function chunks(pages) {
  const [app, ...signOn] = pages
  const known = new Map()
  function modulesOf(page, context) {
    if (known.has(page)) return known.get(page)
    const found = new Set([page])
    for (const id of found) for (const imported of context.getModuleInfo(id)?.importedIds ?? []) found.add(imported)
    known.set(page, found)
    return found
  }
  const isStart = (id, context) => modulesOf(app, context).has(id)
  const isShared = (id, context) => signOn.some((page) => modulesOf(page, context).has(id))
  const groups = [
    { name: (id, context) => (isStart(id, context) && isShared(id, context) ? 'base' : null), priority: 3 },
    { name: (id, context) => (isStart(id, context) ? 'start' : null), priority: 2 },
    { name: 'SysLogin', priority: 1, test: SIGN_IN },
  ]
  return {
    name: 'chunks',
    apply: 'build',
    // Whoever builds a single file of its own brings an entry.
    config: ({ build }) => (build?.lib ? undefined : { build: { rolldownOptions: { input: pages, output: { codeSplitting: { groups } } } } }),
  }
}
