import { createVNode, render, type AppContext, type Component } from 'vue'

let context: AppContext | undefined
/** The app hands itself in at start: what is mounted over it shares its router, directives and stores. */
export const setAppContext = (own: AppContext): void => void (context = own)

/** Shows a component over the app, on an element of its own; gives what takes it away. */
export function mountOver(component: Component, props: Record<string, unknown> = {}): () => void {
  const place = document.createElement('div')
  const node = createVNode(component, props)
  node.appContext = context ?? null
  ;(document.getElementById('app') ?? document.body).append(place)
  render(node, place)
  return () => {
    render(null, place)
    place.remove()
  }
}
