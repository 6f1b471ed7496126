/*
 * Lists the sample screens with a line about each and the address where it opens. Two small
 * builders derive that address from a name, so entries don't spell out paths. A screen of its own
 * also brings a function that imports it on demand; one shown on a component's page has none, and
 * a reader of the list must allow for that.
 */
import type { Component } from 'vue'

interface Screen {
  name: string
  about: string
  /** Where it opens. */
  page: string
  /** None: another component's page shows it. */
  load?: () => Promise<{ default: Component }>
}

const screen = (name: string, about: string, load: Screen['load']): Screen => ({
  name,
  about,
  page: `/dev/screens/${name}`,
  load,
})
/**
 * `Form` with the demo `SampleForm` opens at `/dev/components/SampleForm`: the address follows the
 * demo, not the listed name.
 */
const elsewhere = (name: string, about: string, demo: string): Screen => ({
  name,
  about,
  page: `/dev/components/${demo}`,
})

/** Whole pages to copy, one for each pattern; those in src/pages/dev/screens under the name that they have here. */
export const screens: readonly Screen[] = [
  screen('ListScreen', 'tabs, rows, an empty page that helps', () => import('./ListScreen.vue')),
  screen('PagedListScreen', 'search, tabs, a filter, rows that change', () => import('./PagedListScreen.vue')),
  screen('DetailScreen', 'cover, facts, one main button', () => import('./DetailScreen.vue')),
  elsewhere('Form', 'sections, rules, an error under its field, bar of buttons', 'SampleForm'),
  screen('ResultScreen', 'what happened, and what comes next', () => import('./ResultScreen.vue')),
  screen('SurfaceScreen', 'card, rows or the full width', () => import('./SurfaceScreen.vue')),
  screen('ChoiceScreen', 'a sheet, a wheel or a list', () => import('./ChoiceScreen.vue')),
  screen('DialogScreen', 'question, deletion, notice, toast', () => import('./DialogScreen.vue')),
  screen('StateScreen', 'buttons, fields, marks and skeletons in all their states', () => import('./StateScreen.vue')),
]
