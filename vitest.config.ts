import { defineConfig, mergeConfig } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import vite from './vite.config.ts'

/** Large files come first; these are small and take long. At the end each would run alone. */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) => /\/(everyPage|app)\/[^/]*\.walk\.ts$/.test(moduleId)
    const sorted = await super.sort(files)
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))]
  }
}

/** Newer versions of Node have a storage of their own, which hides that of the page. */
const withoutStorage = '--no-experimental-webstorage'

export default mergeConfig(
  vite,
  defineConfig({
    test: {
      sequence: { sequencer: LongestFirst },
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            environment: 'happy-dom',
            // Shared contexts (vmThreads) are faster, but a run of hundreds of files sometimes waits for ever at its end.
            pool: 'threads',
            execArgv: process.allowedNodeEnvironmentFlags.has(withoutStorage) ? [withoutStorage] : [],
            // Some read the whole code, which takes its time beside the other checks.
            testTimeout: 20_000,
            include: ['{src,packages,sign-on,local,tools}/**/*.test.ts'],
            setupFiles: ['tools/commands/unit-setup.ts'],
          },
        },
        {
          extends: true,
          test: {
            name: 'walk',
            environment: 'node',
            include: ['{src,packages,sign-on,local}/**/*.walk.ts'],
            globalSetup: 'local/walk/setup.ts',
            isolate: false,
            testTimeout: 60_000,
            hookTimeout: 60_000,
            expect: { poll: { timeout: 15_000 } },
          },
        },
      ],
    },
  }),
)
