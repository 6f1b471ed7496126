import { join } from 'node:path/posix'
import { existing, filesIn, root } from '../files.mjs'

/** The pages that most members begin with. */
const SIGN_IN = existing(['src/pages/sign-in/login/index/SysLogin.vue'])
const HOME = existing(['src/pages/home/frame/HomeView.vue', 'src/pages/home/index/HomeIndex.vue'])
const RANKING = existing(['src/pages/rank/index/RankIndex.vue'])
const COURSE = existing(['src/pages/study/course/detail/StudyCourse.vue'])
/** Loaded right after the start, whichever page is the first. */
const REST = existing(['src/app/rest.ts'])
/** What the app does once the first page stands, and what players ask the phone for. */
const AFTER = existing([
  'src/app/afterStart.ts',
  'src/bridge/update/update.ts',
  'src/bridge/hosts/prepare.ts',
  'src/common/i18n/dictionaries.ts',
  'src/pages/sign-in/sys/account.ts',
  'src/pages/sign-in/start/startImage.ts',
  'src/bridge/offline/upload.ts',
  'src/bridge/files/classicFiles.ts',
  'src/bridge/files/cloudFiles.api.ts',
  'src/bridge/device/services.ts',
])
/** What a course asks the server for: it leaves before the page's own code runs. */
const COURSE_DATA = existing(
  ['courseInfo', 'tenantRules', 'sectionFiles.api', 'progress.api'].map((name) => `src/pages/study/shared/${name}.ts`),
)
/** What plays the videos of a course. */
const PLAYER = existing([
  'src/components/study/CourseVideo/CourseVideoSection.vue',
  'src/components/players/VideoPlayer/CVideoPlayer.vue',
  'src/components/players/CAliVideo/CAliVideo.vue',
])
/** Rich text with its sanitiser. */
const MARKUP = existing(['src/components/frame/MarkupText/MarkupText.vue'])
/** What fills the home; one kind of section brings a player of its own. */
const SECTIONS = [
  ...filesIn('src/pages/home/index/sections').filter((file) => file.endsWith('.vue') && !file.includes('/custom/')),
  ...existing([
    'src/pages/home/popups/queue.ts',
    'src/pages/home/popups/header/TodoEntry.vue',
    'src/pages/home/frame/components/HomeFixedPop.vue',
    'src/pages/home/frame/search.ts',
  ]),
]
/** Such a share of the files that load by name makes a module common: the first pages stay as they are while the app grows. */
const MANY = 0.1
/** A module of so few letters is common when so many files need it: nobody loads a player or a whole page for a line. */
const SHORT = 1500
const SOME = 20
/** Lists of answers, which exams show without any player. */
const ANSWERS = existing(['OptionList', 'AnswerFacts'].map((name) => `src/components/questions/${name}.vue`))
/** What runs before the first page stands: the browser may compile it whole, beside the page, as it comes in. */
const AT_ONCE = /^(index|base|start|pages|wide|lists|home|course|study|SysLogin|RankIndex)$/

/**
 * How the build cuts the app into files. A phone far from the server pays for each further one, so the start is one, and
 * so is what each of the first pages adds to it. All other code is left to the bundler.
 * A file may only need files named before it here, or two would wait for each other while they start; and what the
 * sign-on pages need too stands first, as they must not start the app.
 * @param {string[]} pages by their paths from the root, the app's first
 */
export function chunks(pages) {
  const [app, ...signOn] = pages
  /** All that some modules need to be there. */
  const known = new Map()
  function needsOf(context, modules) {
    const key = modules.join()
    if (known.has(key)) return known.get(key)
    const found = new Set(modules.map((module) => join(root, module)))
    for (const id of found) for (const imported of context.getModuleInfo(id)?.importedIds ?? []) found.add(imported)
    known.set(key, found)
    return found
  }
  /** Needed all over the app, as covers and times are: else every list would load the player or the course for them. */
  function isCommon(context, id, isFirst) {
    const users = new Set([id])
    for (const user of users) for (const importer of context.getModuleInfo(user)?.importers ?? []) users.add(importer)
    const isShort = !isFirst && /\.ts$/.test(id) && !id.includes('?') && context.getModuleInfo(id).code.length <= SHORT
    return (
      [...users].filter((user) => context.getModuleInfo(user)?.dynamicImporters.length).length >=
      (isShort ? SOME : MANY * lazyFiles)
    )
  }
  let lazyFiles = 0
  function fileOf(id, context) {
    const needs = (modules) => needsOf(context, modules).has(id)
    const [start, signIn, home, ranking, course, sections, markup, player, after] = [
      [app],
      SIGN_IN,
      HOME,
      RANKING,
      [...COURSE, ...COURSE_DATA],
      SECTIONS,
      MARKUP,
      PLAYER,
      AFTER,
    ].map(needs)
    const first = [home, ranking, course].filter(Boolean).length
    if (!start && !signIn && !first && !sections && !markup && !player && !after) return null
    if (needs(signOn)) return 'base'
    if (start || needs(REST) || (signIn && first)) return 'start'
    if (signIn) return 'SysLogin'
    const isShared = !id.includes('/src/pages/')
    // Also what many pages need, as lists do: a course that is opened first needn't wait for it.
    if (home && first === 1) return isShared ? 'lists' : 'home'
    if (first > 1) return 'pages'
    // What the home loads next anyway, or another first page would load all of its sections' cells.
    if ((first && sections) || isCommon(context, id, first)) return ranking ? 'pages' : course ? 'wide' : 'common'
    if (markup) return 'markup'
    if (sections) return isShared ? 'cells' : 'sections'
    if (course) return isShared || needs(COURSE_DATA) ? 'study' : 'course'
    if (ranking) return null
    if (after) return 'after'
    return needs(ANSWERS) ? 'answers' : 'player'
  }
  // The highest comes first, and takes along what it needs.
  const groups = [
    'player',
    'answers',
    'after',
    'course',
    'study',
    'sections',
    'cells',
    'markup',
    'common',
    'home',
    'lists',
    'wide',
    'pages',
    'SysLogin',
    'start',
    'base',
  ].map((file, priority) => ({
    debugName: file,
    name: (id, context) => (fileOf(id, context) === file ? file : null),
    priority,
  }))
  return {
    name: 'chunks',
    apply: 'build',
    buildEnd() {
      lazyFiles = [...this.getModuleIds()].filter((id) => this.getModuleInfo(id)?.dynamicImporters.length).length
    },
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const chunk of Object.values(bundle))
          if (chunk.type === 'chunk' && AT_ONCE.test(chunk.name))
            chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
      },
    },
    // Whoever builds a single file of its own brings an entry.
    config: ({ build }) =>
      build?.lib
        ? undefined
        : {
            build: {
              // The PDF renderer is larger than what the bundler warns of, and loads with documents alone.
              chunkSizeWarningLimit: 600,
              rolldownOptions: { input: pages.map((page) => join(root, page)), output: { codeSplitting: { groups } } },
            },
          },
  }
}
