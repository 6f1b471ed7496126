import { chromium } from 'playwright-core'
import type { TestProject } from 'vitest/node'
import { findChromium } from '~/tools/commands/machine.mjs'
import { ownPackages } from '~/tools/build/packages.mjs'

declare module 'vitest' {
  interface ProvidedContext {
    browser: string
    /** Of the dev server that serves the app, when no build does. */
    cacheDir?: string
  }
}

/** One browser for the run, whatever the number of files. */
export default async function setup(project: TestProject) {
  const [browser, cacheDir] = await Promise.all([
    chromium.launchServer({ executablePath: findChromium() }),
    process.env.APP_BUILT ? undefined : ownPackages(),
  ])
  project.provide('browser', browser.wsEndpoint())
  project.provide('cacheDir', cacheDir)
  return () => browser.close()
}
