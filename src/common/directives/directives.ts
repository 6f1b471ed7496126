import { watchEffect, type App, type Directive, type DirectiveBinding, type ObjectDirective } from 'vue'
import { openSimplification } from '@/common/guests/guests'

type BusinessType = number | string | undefined
type Lazy =
  | 'incrementByAnimate'
  | 'leftByAnimate'
  | 'widthByAnimate'
  | 'inputIntoViewDirective'
  | 'scrollToView'
  | 'overscroll'

/** The moving ones come with the first element that bears one; those that change what the element says must be there at once. */
function lazily(name: Lazy): ObjectDirective<HTMLElement> {
  const run = (hook: 'mounted' | 'updated' | 'unmounted') => (element: HTMLElement, binding: DirectiveBinding) =>
    void import('./motion').then(
      (directives) => directives[name][hook]?.(element, binding),
      (error: unknown) => console.warn(name, error),
    )
  return { mounted: run('mounted'), updated: run('updated'), unmounted: run('unmounted') }
}

const ends = new WeakMap<HTMLElement, () => void>()
const endHiding = (element: HTMLElement): void => ends.get(element)?.()

/** The switches may arrive after the page. */
function hideSimplified(element: HTMLElement, { value }: DirectiveBinding<BusinessType>): void {
  endHiding(element)
  ends.set(
    element,
    watchEffect(() => (element.style.display = openSimplification(value) ? 'none' : '')),
  )
}

/** Hidden while the tenant shows that business type in its simple form. */
export const vSimplify: Directive<HTMLElement, BusinessType> = {
  beforeMount: hideSimplified,
  updated: hideSimplified,
  unmounted: endHiding,
}

/** Minutes as "2h5min". */
export const vHourMin: Directive<HTMLElement> = ({ firstChild: text }) => {
  const minutes = Math.floor(Number(text?.nodeValue))
  // Vue goes on writing to the text node that it made, so that node must stay.
  if (text?.nodeValue?.trim() && !Number.isNaN(minutes))
    text.nodeValue = `${Math.floor(minutes / 60)}h${minutes % 60}min`
}

/** Markup as its plain text. */
export const vSimpleText: Directive<HTMLElement> = (element) => {
  if (element.childElementCount) element.textContent = element.textContent
}

export function installDirectives(app: App): void {
  app.directive('simplify', vSimplify)
  app.directive('hourMin', vHourMin)
  app.directive('simpleText', vSimpleText)
  for (const name of [
    'incrementByAnimate',
    'leftByAnimate',
    'widthByAnimate',
    'inputIntoViewDirective',
    'scrollToView',
    'overscroll',
  ] as const)
    app.directive(name, lazily(name))
}
