/*
 * Type-checks chosen folders without reporting on the rest of the project. checkTypes runs
 * diagnose for each of the two configurations; that builds a TypeScript program that understands
 * Vue files and asks it about the wanted files alone. The diagnostics then become either printable
 * error lines or names of modules that don't exist yet. Parsed files outlive a call in a shared
 * map, so a process that stays alive has less to parse next time.
 */
import { existsSync, statSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { fromRoot, resolveImport, root } from '../../files.mjs'

/**
 * Resolved from where vue-tsc lies, so TypeScript and the Vue packages are the copies that vue-tsc
 * itself would load.
 */
const require = createRequire(createRequire(import.meta.url).resolve('vue-tsc/package.json'))
const ts = require('typescript')
const vue = require('@vue/language-core')
const { proxyCreateProgram } = require('@volar/typescript/lib/node/proxyCreateProgram')

const vueFiles = [{ extension: 'vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred }]
const createProgram = proxyCreateProgram(ts, ts.createProgram, (_, { options }) => {
  const { vueOptions } = vue.createParsedCommandLine(ts, ts.sys, options.configFilePath)
  return { languagePlugins: [vue.createVueLanguagePlugin(ts, options, vueOptions, (id) => id)] }
})

const text = ({ messageText }) => ts.flattenDiagnosticMessageText(messageText, '\n')

/** Parsed files by name: both configurations and all later checks read them in the same way. */
const sources = new Map()
/**
 * A project file counts as unchanged while its time and size stay the same. Under node_modules
 * nothing is looked up: the version is always "undefined undefined", so such a file is parsed once
 * and kept until the process ends.
 */
function read(name, parse) {
  const stat = name.includes('/node_modules/') ? undefined : statSync(name, { throwIfNoEntry: false })
  const version = `${stat?.mtimeMs} ${stat?.size}`
  const known = sources.get(name)
  if (known?.version === version) return known.source
  const source = parse()
  sources.set(name, { source, version })
  return source
}

/** The files of one configuration, as vue-tsc checks them; files that these import are read, not checked. */
function diagnose(config, isWanted) {
  const file = join(root, config)
  const { config: json, error } = ts.readConfigFile(file, ts.sys.readFile)
  if (error) return [error]
  const { options, fileNames, errors } = ts.parseJsonConfigFileContent(
    json,
    ts.sys,
    root,
    {},
    file,
    undefined,
    vueFiles,
  )
  if (errors.length) return errors
  const wanted = fileNames.filter(isWanted)
  if (!wanted.length) return []
  options.allowNonTsExtensions = true
  const host = ts.createCompilerHost(options)
  host.jsDocParsingMode = ts.JSDocParsingMode.ParseForTypeErrors
  const { getSourceFile } = host
  host.getSourceFile = (name, ...rest) => read(name, () => getSourceFile(name, ...rest))
  // These are roots even when no wanted file imports them, since global declarations would
  // otherwise not reach the program; their own errors stay out unless they are wanted too.
  const shared = fileNames.filter((name) => /\/src\/(contracts\/|env\.d\.ts)/.test(name))
  const program = createProgram({ rootNames: [...new Set([...wanted, ...shared])], options, host })
  return [
    ...program.getOptionsDiagnostics(),
    ...wanted.flatMap((name) => {
      const source = program.getSourceFile(name)
      return [...program.getSyntacticDiagnostics(source), ...program.getSemanticDiagnostics(source)]
    }),
  ]
}

/**
 * Checks the files of these folders; what they import is read, its own errors stay with whoever writes it.
 * `missing`: modules elsewhere that nobody has written yet.
 */
export function checkTypes(folders) {
  // The slash keeps neighbours apart: src/app takes in src/app/a.ts but not src/apple/a.ts.
  const isInside = (path) => folders.some((folder) => path === folder || path.startsWith(`${folder}/`))
  const missingModule = (diagnostic) => {
    // 2307 is TypeScript's code for a module it cannot find, and the first quoted text is the
    // import. A package resolves to '' and so stays an ordinary error.
    const name = diagnostic.code === 2307 && text(diagnostic).match(/'([^']+)'/)?.[1]
    const path = name && resolveImport(diagnostic.file.fileName, name)
    return !path || isInside(path) || existsSync(path) ? undefined : fromRoot(path)
  }
  // A file that belongs to both configurations gives the same line twice; the set keeps one.
  const errors = new Set()
  const missing = new Set()
  for (const diagnostic of ['tsconfig.json', 'tsconfig.node.json'].flatMap((config) => diagnose(config, isInside))) {
    const module = missingModule(diagnostic)
    if (module) missing.add(module)
    else if (!diagnostic.file) errors.add(text(diagnostic))
    else {
      const { line, character } = diagnostic.file.getLineAndCharacterOfPosition(diagnostic.start ?? 0)
      errors.add(
        `${fromRoot(diagnostic.file.fileName)}:${line + 1}:${character + 1} ${text(diagnostic)} (TS${diagnostic.code})`,
      )
    }
  }
  return { errors: [...errors], missing: [...missing] }
}
