import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from '../files.mjs'

const isAlive = (pid) => {
  try {
    process.kill(pid, 0)
    return true
  } catch {
    return false
  }
}

/**
 * People who check their folders in one checkout share its processor: of a heavy kind of work only so many run at a time.
 * Gives a function that lets the next one begin.
 * @param {string} kind
 * @param {number} most
 * @returns {Promise<() => void>}
 */
export async function takeTurn(kind, most) {
  const folder = join(root, '.cache/turns')
  mkdirSync(folder, { recursive: true })
  for (;;) {
    for (let n = 0; n < most; n++) {
      const place = join(folder, `${kind}-${n}`)
      try {
        writeFileSync(place, String(process.pid), { flag: 'wx' })
        // Once only: at the end of the process the place may be somebody else's.
        const end = () => {
          process.off('exit', end)
          rmSync(place, { force: true })
        }
        process.on('exit', end)
        return end
      } catch {
        // Taken; whoever was cut off leaves the place behind.
        try {
          if (!isAlive(Number(readFileSync(place, 'utf8')))) rmSync(place, { force: true })
        } catch {
          // Given back at this very moment.
        }
      }
    }
    await new Promise((again) => setTimeout(again, 300))
  }
}
