/** What the phone itself shows over the app: dialogs, the picker, readers. A tree of its own, out of reach of the app's styles. */
const STYLE = `
:host{position:fixed;inset:0;z-index:2147482000;font:16px/1.4 system-ui,sans-serif;color:#16202a;pointer-events:none}
.sheet{position:absolute;inset:auto 8px 8px;padding:14px;border-radius:16px;background:#fff;box-shadow:0 0 0 100vmax rgba(0,0,0,.45),0 8px 40px rgba(0,0,0,.3);pointer-events:auto}
.page{position:absolute;inset:0;display:flex;flex-direction:column;background:#fff;pointer-events:auto}
.bar{display:flex;align-items:center;gap:8px;min-height:48px;padding:0 12px;background:#22313f;color:#fff}
.bar b{flex:1;overflow:hidden;text-overflow:ellipsis;white-space:nowrap}
.page iframe,.page embed{flex:1;width:100%;border:0}
.page p{margin:24px 16px;overflow-wrap:anywhere}
p{margin:4px 0 12px;overflow-wrap:anywhere;white-space:pre-line}
button{min-height:44px;padding:0 16px;border:0;border-radius:10px;background:#e7edf2;color:inherit;font:inherit}
.sheet button{display:block;width:100%;margin-top:8px}
.sheet button.main{background:#22638c;color:#fff}
.bar button{background:none;color:#fff}
input,textarea{box-sizing:border-box;width:100%;min-height:44px;padding:8px;border:1px solid #b9c5cf;border-radius:10px;font:inherit}`

// The page feels nothing of what is touched here.
window.addEventListener(
  'pointerdown',
  (event) => {
    // At the window, an event from inside a shadow tree has the host element as its target, so the
    // name check covers whatever lies in a layer. Stopping it in the capture phase keeps it from
    // the page's listeners; the phone's own buttons still work, as they listen for clicks.
    if (event.target instanceof Element && event.target.localName === 'simulated-phone') event.stopPropagation()
  },
  true,
)

/**
 * Each call makes its own host with a shadow root. Hosts with the same z-index stack in the order
 * of opening, the newest on top. Closing twice does no harm, since removing a detached element
 * does nothing.
 */
export function layer(): { root: ShadowRoot; close: () => void } {
  const host = document.createElement('simulated-phone')
  const root = host.attachShadow({ mode: 'open' })
  const style = document.createElement('style')
  style.textContent = STYLE
  root.append(style)
  document.body.append(host)
  return { root, close: () => host.remove() }
}

export function element<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  fields: Partial<HTMLElementTagNameMap[K]> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  // Sets properties, not attributes, hence className and textContent. The children are appended
  // afterwards; the other way round, a textContent among the fields would wipe them out.
  const own = Object.assign(document.createElement(tag), fields)
  own.append(...children)
  return own
}

/** Asks on a sheet at the bottom; gives the index of the tapped button. */
export function ask(text: string, buttons: string[], ...more: HTMLElement[]): Promise<number> {
  const { root, close } = layer()
  return new Promise((resolve) => {
    // Makes the handler for one button. The promise settles only through such a tap. Elements
    // passed in more stay usable after the sheet has gone: the picker reads the files of its input
    // then.
    const choose = (index: number) => () => {
      close()
      resolve(index)
    }
    // Index 0 is falsy, so only the first button gets the main look.
    root.append(
      element(
        'div',
        { className: 'sheet' },
        element('p', { textContent: text }),
        ...more,
        ...buttons.map((label, index) =>
          element('button', { textContent: label, className: index ? '' : 'main', onclick: choose(index) }),
        ),
      ),
    )
  })
}

/** A native page over the app; settles when its close button is tapped. */
export function openNativePage(title: string, content: HTMLElement): { closed: Promise<void>; close: () => void } {
  const { root, close } = layer()
  // Holds a placeholder until the promise's executor, which runs at once, puts the real resolve
  // here.
  let settle = () => {}
  const closed = new Promise<void>((resolve) => {
    settle = resolve
  })
  // Shared by the close button and by the caller, so closed settles either way.
  const end = () => {
    close()
    settle()
  }
  root.append(
    element(
      'div',
      { className: 'page' },
      element(
        'div',
        { className: 'bar' },
        element('button', { textContent: '‹', ariaLabel: 'close', onclick: end }),
        element('b', { textContent: title }),
      ),
      content,
    ),
  )
  return { closed, close: end }
}
