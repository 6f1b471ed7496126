// What a fresh machine lacks: the packages of package-lock.json, and for browser tests Chromium with a Chinese font.
import { execFileSync, spawn, spawnSync } from 'node:child_process'
import { accessSync, constants, existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { root } from '../files.mjs'

/** Resolves with the exit code and everything that was printed. */
export function run(command, args, options = {}) {
  return new Promise((done) => {
    const child = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'], ...options })
    let output = ''
    const take = (data) => (output += data)
    child.stdout?.on('data', take)
    child.stderr?.on('data', take)
    child.on('error', (error) => done({ code: 127, output: String(error) }))
    child.on('close', (code, signal) =>
      done({ code: code ?? 1, output: signal ? `${output}\nended by ${signal}` : output }),
    )
  })
}

/** Whether every package of the lock file stands in node_modules in its version. */
function isComplete() {
  const installed = join(root, 'node_modules/.package-lock.json')
  if (!existsSync(installed)) return false
  const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages
  const present = packagesOf(installed)
  return Object.entries(packagesOf(join(root, 'package-lock.json'))).every(
    ([path, { version, optional, link }]) => !path || optional || link || present[path]?.version === version,
  )
}

async function completeModules() {
  if (isComplete()) return
  console.log('installing packages …')
  // An existing folder is only completed: somebody may be working with it.
  const isNew = !existsSync(join(root, 'node_modules'))
  const npm = process.env.npm_execpath
  const args = [isNew ? 'ci' : 'install', '--no-audit', '--no-fund', '--loglevel=error']
  const { code, output } = npm
    ? await run(process.execPath, [npm, ...args])
    : await run('npm', args, { shell: process.platform === 'win32' })
  if (code) throw new Error(`npm ${args[0]} failed:\n${output}`)
}

let modules
/** Once, whoever asks for it. */
export const installModules = () => (modules ??= completeModules())

// The headless shell first.
const BROWSERS = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
]
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  // Every Windows has it.
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
]

function isProgram(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

const onPath = (name) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(isProgram)

/** Ubuntu's package is a script that only tells where to get a browser. */
const starts = (file) => spawnSync(file, ['--version']).status === 0

/**
 * The browser for tests: the one named in CHROMIUM_PATH, else one found on PATH or in the usual places. Where there is
 * none, playwright takes its own.
 */
export const findChromium = () =>
  process.env.CHROMIUM_PATH || BROWSERS.map(onPath).find((file) => file && starts(file)) || USUAL_PLACES.find(isProgram)

/** The engine of all browsers on iPhones, and a screen for its window. */
export const findWebKit = () => ['WebKitWebDriver', 'Xvfb'].every(onPath)

const hasChineseFont = () => {
  try {
    return execFileSync('fc-list', [':lang=zh-cn'], { stdio: ['ignore', 'pipe', 'ignore'] }).length > 0
  } catch {
    return false
  }
}

const isRoot = process.getuid?.() === 0

/** Where that needs no question. */
async function installPackages(...names) {
  if (process.platform !== 'linux') return
  const aptGet = (...args) =>
    run(isRoot ? 'apt-get' : 'sudo', [...(isRoot ? [] : ['-n', 'apt-get']), ...args], {
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    })
  console.log(`installing ${names.join(' and ')} …`)
  const install = () => aptGet('install', '-y', '--no-install-recommends', ...names)
  // The list of packages of a fresh machine may be empty or old.
  if ((await install()).code) await aptGet('update').then(install)
}

/** Resolves with a line that says what is missing, or ''. */
export async function installChromium() {
  if (!hasChineseFont()) await installPackages('fonts-noto-cjk')
  // The shell alone: it opens a page with a quarter of the work.
  if (!findChromium()) await installPackages('chromium-headless-shell')
  if (findChromium()) return ''
  // Few systems have it among their packages.
  await installModules()
  console.log('installing Chromium …')
  const playwright = (...args) => run(process.execPath, [join(root, 'node_modules/playwright-core/cli.js'), ...args])
  const { code, output } = await playwright('install', '--only-shell', 'chromium')
  // What it needs of the system may be there already.
  if (!code && isRoot) await playwright('install-deps', 'chromium')
  return code ? `browser tests need Chromium: install it, or name it in CHROMIUM_PATH\n${output}` : ''
}

/** The same for WebKit, with what plays its videos. */
export async function installWebKit() {
  const packages = ['webkit2gtk-driver', 'xvfb', 'gstreamer1.0-plugins-good', 'gstreamer1.0-libav']
  if (!findWebKit()) await installPackages(...packages)
  return findWebKit() ? '' : `walks in WebKit are left out: they need ${packages.join(', ')}`
}
