const element = (id: string) => document.getElementById(id)

export const hideLoading = (): void => void element('eLoading')?.setAttribute('hidden', '')

/** Text only: what is shown may come from an address. */
export function showResult(text: string): void {
  const place = element('eRes')
  if (place) place.textContent = text
}

/** A new window is refused once an answer has been waited for: then the member opens it by a tap. */
export function openWindow(address: string, done: string): void {
  hideLoading()
  if (window.open(address)) {
    document.title = done
    return showResult(done)
  }
  const link = Object.assign(document.createElement('a'), {
    href: address,
    target: '_blank',
    rel: 'noopener',
    textContent: '打开学习平台',
  })
  element('eRes')?.replaceChildren(link)
}

/** Leaves once the stores of this turn are done. Back must not lead here again: the code in the address is good for one sign-on. */
export const leave = (address: string, { after = 0 } = {}): void =>
  void setTimeout(() => location.replace(address), after)
