// node tools/types.mjs [tsconfig.json | tsconfig.node.json | FOLDER…]: the type check of one configuration, or of the
// files in these folders alone. Only the latter goes through the server that stays.
import { resolve } from 'node:path'
import { askServer } from './types/client.mjs'

const args = process.argv.slice(2)
const whole = args.length && args.every((name) => /^tsconfig.*\.json$/.test(name))
const question = whole
  ? { folders: [], configs: args }
  : { folders: args.map((folder) => resolve(folder)), configs: ['tsconfig.json', 'tsconfig.node.json'] }

const checkHere = async () => (await import('./types/checker.mjs')).checkTypes(question.folders, question.configs)
const { errors, missing } = await (question.folders.length ? askServer(question).catch(checkHere) : checkHere())

for (const error of errors) console.log(error)
if (missing.length) console.log(`not there yet, so untyped: ${missing.join(', ')}`)
process.exitCode = errors.length ? 1 : 0
