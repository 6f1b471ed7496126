// Tells tools/commands/test.mjs test by test what ended how: a run that gets stuck loses nothing and names its place.
import { appendFileSync } from 'node:fs'

const tell = (entry) => appendFileSync(process.env.RESULTS_FILE, `${JSON.stringify(entry)}\n`)
const textOf = ({ message, stack = '' }) => (stack.includes(message) ? stack : `${message}\n${stack}`)

export default class Results {
  onTestRunStart(files) {
    tell({ planned: files.map(({ moduleId }) => moduleId) })
  }
  onTestModuleQueued({ moduleId }) {
    tell({ begun: moduleId })
  }
  onTestCaseResult() {
    tell({})
  }
  onTestModuleEnd(module) {
    const tests = [...module.children.allTests()].map((test) => {
      const { state, errors = [] } = test.result()
      return { name: test.fullName, state, errors: errors.map(textOf) }
    })
    const { duration } = module.diagnostic()
    tell({ ended: module.moduleId, duration, tests, errors: module.errors().map(textOf) })
  }
  /** Errors that belong to no test, such as a promise that nobody caught. */
  onTestRunEnd(_, errors) {
    for (const error of errors) tell({ ended: error.VITEST_TEST_PATH, tests: [], errors: [textOf(error)] })
  }
}
