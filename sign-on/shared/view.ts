const element = (id: string) => document.getElementById(id)

export const hideLoading = (): void => void element('eLoading')?.setAttribute('hidden', '')

/** Text only: what is shown may come from an address. */
export function showResult(text: string): void {
  const place = element('eRes')
  if (place) place.textContent = text
}

/** Nobody was refused, so whoever is signed in stays so until the member chooses to sign in by hand. */
export function showNoAnswer(byHand: () => void): void {
  hideLoading()
  showResult('没有连上登录服务，您还没有登录。')
  const button = (textContent: string, act: () => void) => {
    const own = Object.assign(document.createElement('button'), { type: 'button', textContent })
    own.addEventListener('click', act)
    return own
  }
  const foot = document.createElement('footer')
  foot.append(
    button('重试', () => location.reload()),
    button('手动登录', byHand),
  )
  element('eRes')?.append(foot)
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
