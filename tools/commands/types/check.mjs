// node tools/commands/types/check.mjs FOLDER…: the type check of the files in these folders alone, in seconds. `npm test`
// checks everything, by vue-tsc itself.
import { resolve } from 'node:path'
import { slashed } from '../../files.mjs'
import { askServer } from './client.mjs'

const folders = process.argv.slice(2).map((folder) => slashed(resolve(folder)))
const checkHere = async () => (await import('./checker.mjs')).checkTypes(folders)
const { errors, missing } = await askServer(folders).catch(checkHere)

for (const error of errors) console.log(error)
if (missing.length) console.log(`not there yet, so untyped: ${missing.join(', ')}`)
process.exitCode = errors.length ? 1 : 0
