// node tools/types.mjs [--side app|node] [FOLDER…]: the type check, as vue-tsc does it, but only the files of these
// folders are checked; what they import is read, its own errors stay with whoever writes it. Without folders: everything.
import { createRequire } from 'node:module'
import { existsSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')
const require = createRequire(createRequire(import.meta.url).resolve('vue-tsc/package.json'))
const ts = require('typescript')
const vue = require('@vue/language-core')
const { proxyCreateProgram } = require('@volar/typescript/lib/node/proxyCreateProgram')

const args = process.argv.slice(2)
const side = args[0] === '--side' ? args.splice(0, 2)[1] : ''
const folders = args.map((folder) => resolve(folder))
const isInside = (file) => !folders.length || folders.some((folder) => file === folder || file.startsWith(`${folder}/`))

const sources = new Map()
const vueFiles = [{ extension: 'vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }]
const createProgram = proxyCreateProgram(ts, ts.createProgram, (_, { options }) => {
  const { vueOptions } = vue.createParsedCommandLine(ts, ts.sys, options.configFilePath)
  return { languagePlugins: [vue.createVueLanguagePlugin(ts, options, vueOptions, (id) => id)] }
})

function check(config) {
  const file = join(root, config)
  const { config: json, error } = ts.readConfigFile(file, ts.sys.readFile)
  if (error) return [error]
  const { options, fileNames, errors } = ts.parseJsonConfigFileContent(json, ts.sys, root, {}, file, undefined, vueFiles)
  if (errors.length) return errors
  options.allowNonTsExtensions = true
  const own = fileNames.filter(isInside)
  if (!own.length) return []
  const host = ts.createCompilerHost(options)
  host.jsDocParsingMode = ts.JSDocParsingMode.ParseForTypeErrors
  const read = host.getSourceFile
  // Both configurations read the libraries and most of the sources in the same way.
  host.getSourceFile = (name, ...rest) => {
    if (!sources.has(name)) sources.set(name, read(name, ...rest))
    return sources.get(name)
  }
  const shared = fileNames.filter((name) => /\/src\/(contracts\/|env\.d\.ts)/.test(name))
  const program = createProgram({ rootNames: [...new Set([...own, ...shared])], options, host })
  return [
    ...program.getOptionsDiagnostics(),
    ...own.flatMap((name) => {
      const source = program.getSourceFile(name)
      return [...program.getSyntacticDiagnostics(source), ...program.getSemanticDiagnostics(source)]
    }),
  ]
}

const text = ({ messageText }) => ts.flattenDiagnosticMessageText(messageText, '\n')
/** An import of a module that another helper hasn't written yet. */
function missingModule(diagnostic) {
  if (!folders.length || diagnostic.code !== 2307) return
  const name = text(diagnostic).match(/'([^']+)'/)?.[1] ?? ''
  if (!/^[@~]\/|^\./.test(name)) return
  const path = resolve(dirname(diagnostic.file.fileName), name.replace(/^@\//, `${root}/src/`).replace(/^~\//, `${root}/`))
  return isInside(path) || existsSync(path) ? undefined : relative(root, path)
}

const configs = side === 'app' ? ['tsconfig.json'] : side === 'node' ? ['tsconfig.node.json'] : ['tsconfig.json', 'tsconfig.node.json']
const errors = []
const missing = new Set()
for (const diagnostic of configs.flatMap(check)) {
  const name = missingModule(diagnostic)
  if (name) missing.add(name)
  else errors.push(diagnostic)
}
const lines = new Set(errors.map((diagnostic) => {
  if (!diagnostic.file) return text(diagnostic)
  const { line, character } = diagnostic.file.getLineAndCharacterOfPosition(diagnostic.start ?? 0)
  return `${relative(root, diagnostic.file.fileName)}:${line + 1}:${character + 1} ${text(diagnostic)} (TS${diagnostic.code})`
}))
for (const line of lines) console.log(line)
if (missing.size) console.log(`not there yet, so untyped: ${[...missing].join(', ')}`)
process.exitCode = lines.size ? 1 : 0
