interface Options {
  content?: string
  okText?: string
  cancelText?: string
  onOk?: () => void
  onCancel?: () => void
}

/** A question over the page, for texts that come with a way on. */
export const SignOnConfirmModal = {
  confirm({ content = '你好阿', okText = '确定', cancelText = '取消', onOk, onCancel }: Options) {
    const modal = document.createElement('div')
    modal.className = 'sign-on-modal'
    const close = () => modal.remove()
    const button = (textContent: string, act?: () => void) => {
      const own = Object.assign(document.createElement('button'), { type: 'button', textContent })
      own.addEventListener('click', () => {
        close()
        act?.()
      })
      return own
    }
    const panel = Object.assign(document.createElement('section'), { role: 'alertdialog' })
    const foot = document.createElement('footer')
    foot.append(button(cancelText, onCancel), button(okText, onOk))
    panel.append(Object.assign(document.createElement('p'), { textContent: content }), foot)
    modal.append(panel)
    document.body.append(modal)
    return { close }
  },
}
