/*
 * Holds the sample boards against the registry: a new widget folder fails here until a board uses
 * it.
 */
import { expect, test } from 'vitest'
import { widgetNames } from './registry'
import { BOARDS } from './site/templates'

test('the sample boards hold every widget between them, each under a name of its own', () => {
  const shown = BOARDS.flatMap(({ widgets }) => widgets.map(({ name, widget = name }) => widget))
  // These are reached only through other names, such as DashLoginCase, so no board lists them.
  const views = ['LoginCase', 'AreaLoginCase', 'PlatformLoginRates', 'DashFigures']
  expect(widgetNames().filter((name) => !shown.includes(name) && !views.includes(name))).toEqual([])
  for (const { widgets } of BOARDS) expect(new Set(widgets.map(({ name }) => name)).size).toBe(widgets.length)
})
