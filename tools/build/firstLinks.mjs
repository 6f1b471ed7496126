import { join } from 'node:path/posix'
import { existing, root } from '../files.mjs'

/** The texts that all areas share; only sign-in stands without them. */
const TEXTS = 'src/common/texts/{lang}.json'
/**
 * What the page in front loads by name, for the addresses that most members begin with; the files that these need
 * follow by themselves. Any other address begins with the list of all areas.
 */
const PAGES = {
  '/login': ['src/pages/sign-in/login/index/SysLogin.vue', 'src/common/i18n/signIn/texts/{lang}.json'],
  '/home': [
    'src/pages/home/frame/HomeView.vue',
    'src/pages/home/index/HomeIndex.vue',
    'src/pages/home/texts/{lang}.json',
    'src/common/platform/cipher.ts',
    TEXTS,
  ],
  '/rank': ['src/pages/rank/index/RankIndex.vue', 'src/pages/rank/texts/{lang}.json', TEXTS],
  // Any course.
  '/study/course/detail': [
    'src/pages/study/course/detail/StudyCourse.vue',
    'src/pages/study/course/texts/{lang}.json',
    'src/common/platform/cipher.ts',
    TEXTS,
  ],
  '*': ['src/app/rest.ts', TEXTS],
}
existing(Object.values(PAGES).flat())
const LANGUAGES = ['zh_cn', 'en']

/** Runs in the page, in the oldest web views too. A guest lands on the sign-in page from wherever the way leads to a listed one. */
function link(pages, files, entry) {
  let lang
  let signedIn
  try {
    lang = /^(|zh.*|cn)$/.test(localStorage.getItem('LanguageSelection') || '') ? 0 : 1
    signedIn = /(^|; )authorization=./.test(document.cookie) || localStorage.getItem('save_cookie')
  } catch {
    return // A web view without storage: the app still loads, only later.
  }
  let path = location.hash.slice(1).split('?')[0]
  if (path === '' || path === '/' || path === '/login') path = '/home'
  if (!signedIn && pages[path]) path = '/login'
  const scripts = (window.firstScripts = {})
  for (const file of entry) scripts[new URL(file, document.baseURI).href] = Promise.resolve()
  // On a narrow line the entry comes first; the page's own files arrive while it starts.
  const whenAsked = new Promise((go) => {
    window.askForPage = go
    setTimeout(go, 400)
  })
  for (const index of (pages[path] || pages[path.replace(/\/[^/]*$/, '')] || pages['*'])[lang]) {
    const href = new URL(files[index], document.baseURI).href
    if (/css$/.test(href)) {
      const element = document.createElement('link')
      Object.assign(element, { rel: 'preload', as: 'style', crossOrigin: '', href })
      // The page's code asks again for what got lost.
      element.onerror = () => element.remove()
      document.head.appendChild(element)
    } else if (/^http/.test(href)) {
      scripts[href] = whenAsked
        .then(() => fetch(href))
        .then((answer) =>
          answer.arrayBuffer().then(() => {
            // A page in place of a script: it is gone, and whoever needs it finds that out.
            if (!answer.ok || /html/.test(answer.headers.get('content-type'))) throw new TypeError(href)
          }),
        )
      scripts[href].catch(() => delete scripts[href])
    }
  }
}

/** Runs when the app's own styles are there, which these must follow. The page's code then finds them and needn't wait. */
function useStyles() {
  for (const link of document.querySelectorAll('link[as=style]')) {
    link.rel = 'stylesheet'
    document.head.appendChild(link)
  }
}

/**
 * What a built index.html asks for: the entry's files, and by address what a first page adds to them, in Chinese.
 * @param {string} html
 * @returns {{ entry: string[], pages: Record<string, string[]> }}
 */
export function firstFiles(html) {
  const [pages, files, entry] = JSON.parse(`[${/\}\)\((\{.*?\])\)<\/script>/s.exec(html)[1]}]`)
  const styles = [...html.matchAll(/<link rel="stylesheet"[^>]*href="\.\/([^"]+)"/g)].map(([, file]) => file)
  return {
    entry: [...entry, ...styles],
    pages: Object.fromEntries(Object.entries(pages).map(([path, [own]]) => [path, own.map((index) => files[index])])),
  }
}

/** Writes a script into index.html that asks for the first page's files together with the entry, not after it. */
export function firstLinks() {
  return {
    name: 'first-links',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle, path }) {
        if (!bundle || path !== '/index.html') return
        const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk')
        /** What a file needs stands before it: a page's own styles must come last, to win. */
        const withImports = (chunk, found = new Set(), seen = new Set()) => {
          if (!chunk || seen.has(chunk)) return found
          seen.add(chunk)
          for (const name of chunk.imports) withImports(bundle[name], found, seen)
          return found.add(chunk)
        }
        const entry = withImports(chunks.find(({ facadeModuleId }) => facadeModuleId === join(root, 'index.html')))
        const files = []
        const indexOf = (file) => (files.includes(file) ? files.indexOf(file) : files.push(file) - 1)
        const filesOf = (modules, lang) => {
          const needed = new Set()
          for (const module of modules)
            withImports(
              chunks.find(({ moduleIds }) => moduleIds.includes(join(root, module.replace('{lang}', lang)))),
              needed,
            )
          const own = [...needed].filter((chunk) => !entry.has(chunk))
          return [
            ...new Set(own.flatMap(({ fileName, viteMetadata }) => [fileName, ...(viteMetadata?.importedCss ?? [])])),
          ].map(indexOf)
        }
        const pages = Object.fromEntries(
          Object.entries(PAGES).map(([address, modules]) => [address, LANGUAGES.map((lang) => filesOf(modules, lang))]),
        )
        const names = [...entry].map(({ fileName }) => fileName)
        const children = `(${link})(${[pages, files, names].map((value) => JSON.stringify(value)).join()})`
        return [
          { tag: 'script', children, injectTo: 'head-prepend' },
          { tag: 'script', children: `(${useStyles})()`, injectTo: 'body' },
        ]
      },
    },
  }
}
