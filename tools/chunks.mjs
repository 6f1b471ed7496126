import { join } from 'node:path'
import { existing, root } from './files.mjs'

/** The pages that most members begin with. */
const SIGN_IN = existing(['src/pages/sign-in/login/index/SysLogin.vue'])
const HOME = existing(['src/pages/home/frame/HomeView.vue', 'src/pages/home/index/HomeIndex.vue'])
const RANKING = existing(['src/pages/rank/index/RankPage.vue'])
const COURSE = existing(['src/pages/study/course/detail/StudyCourse.vue'])
/** Loaded right after the start, whichever page is the first. */
const REST = existing(['src/app/rest.ts'])
/** What the app does once the first page stands. */
const AFTER = existing(['src/bridge/update/update.ts', 'src/bridge/hosts/prepare.ts'])
/** What a course asks the server for. */
const COURSE_DATA = existing(['src/pages/study/shared/courseInfo.ts', 'src/pages/study/shared/tenantRules.ts'])
/** What plays the videos of a course. */
const PLAYER = existing(['src/components/study/CourseVideo/CourseVideoSection.vue', 'src/components/players/VideoPlayer/CVideoPlayer.vue', 'src/components/players/CAliVideo/CAliVideo.vue'])

/**
 * How the build cuts the app into files. A phone far from the server pays for each further one, so the start is one, and
 * so is what each of the first pages adds to it. All other code is left to the bundler.
 * A file may only need files named before it here, or two would wait for each other while they start; and what the
 * sign-on pages need too stands first, as they must not start the app.
 * @param {string[]} pages the app's first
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
  const at = (page) => page.slice(root.length + 1)
  function fileOf(id, context) {
    const needs = (modules) => needsOf(context, modules).has(id)
    const [start, signIn, home, ranking, course, player, after] = [[at(app)], SIGN_IN, HOME, RANKING, [...COURSE, ...COURSE_DATA], PLAYER, AFTER].map(needs)
    const first = [home, ranking, course].filter(Boolean).length
    if (!start && !signIn && !first && !player && !after) return null
    if (needs(signOn.map(at))) return 'base'
    if (start || needs(REST) || (signIn && first)) return 'start'
    if (signIn) return 'SysLogin'
    if (first > 1) return 'pages'
    const isShared = !id.includes('/src/pages/')
    if (home) return isShared ? 'lists' : 'home'
    if (course) return isShared ? 'study' : 'course'
    if (ranking) return null
    return after ? 'after' : 'player'
  }
  // The highest comes first, and takes along what it needs.
  const groups = ['player', 'after', 'course', 'study', 'home', 'lists', 'pages', 'SysLogin', 'start', 'base'].map((file, priority) => ({
    name: (id, context) => (fileOf(id, context) === file ? file : null),
    priority,
  }))
  return {
    name: 'chunks',
    apply: 'build',
    // Whoever builds a single file of its own brings an entry.
    config: ({ build }) => (build?.lib ? undefined : { build: { rolldownOptions: { input: pages, output: { codeSplitting: { groups } } } } }),
  }
}
