// The build calls this in place of each import(): it first fetches every file, then runs them. Many browsers keep a script
// that got lost on the way as lost for as long as the page stands, links that preload it included; fetched, it can be asked
// for again. The browser's cache hands it to the import.

/** Scripts on their way or there; index.html has asked for those of the first page. */
const scripts = (window.firstScripts ??= {})

async function fetchFile(href) {
  // Pages that a container opens from its files have no server to lose them.
  if (!/^http/.test(href)) return
  const answer = await fetch(href)
  // After a release the files of the one before are gone for good: the app must be loaded anew. Many servers answer
  // with index.html then; a page that tells of a failure is none.
  const isGone = answer.status === 404 || (answer.ok && /html/.test(answer.headers.get('content-type')))
  if (isGone) window.isOutdated = true
  if (isGone || !answer.ok) throw new TypeError(`${href}: ${answer.status}`)
  await answer.arrayBuffer()
}

/** The app calls it for a script that no import() names. */
const loadScript = (window.loadScript = (href) =>
  (scripts[href] ??= fetchFile(href)).catch((error) => {
    delete scripts[href]
    throw error
  }))

const loadStyle = (href) =>
  new Promise((done, fail) => {
    let link = [...document.querySelectorAll('link[href]')].find((known) => known.href === href)
    if (link?.sheet) return done()
    if (!link) {
      link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href })
      document.head.appendChild(link)
    }
    link.addEventListener('load', done)
    link.addEventListener('error', () => {
      link.remove()
      // A link doesn't say why: the style may be gone as well.
      fetchFile(href).then(() => fail(new TypeError(`${href} got lost on the way`)), fail)
    })
  })

export function __vitePreload(run, files = [], importer = document.baseURI) {
  // A module that needs no other file comes without a list.
  const own = files.length ? [] : (/\bimport\(\s*(["'`])(.+?)\1/.exec(run)?.slice(2) ?? [])
  const hrefs = [...files, ...own].map((file) => new URL(file, importer).href)
  return Promise.all(hrefs.map((href) => (/\.css$/.test(href) ? loadStyle(href) : loadScript(href)))).then(run)
}
