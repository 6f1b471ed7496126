/*
 * Wraps one of two views in a Vue app of its own and hands it out as a dialog that the caller
 * mounts and destroys. The texts are loaded first, then the app is created around a bare element.
 * Saving and closing tell the caller's listener before they tear the dialog down.
 */
import { createApp, h, type Component } from 'vue'
import TranslationEditor from '~/packages/engine/components/FormView/TranslationEditor.vue'
import VocabularyList from '~/packages/engine/components/FormView/VocabularyList.vue'
import { textsFor } from '@/common/i18n/i18n'

/** Not yet mounted: whoever has asked for it mounts it and puts its element into the page. */
export interface RenderedDialog {
  $el: HTMLElement
  $mount: () => RenderedDialog
  $destroy: () => void
}
export interface DialogOptions {
  props?: Record<string, unknown>
  on?: Record<string, (...values: never[]) => void>
}

const views: Record<string, Component> = { vocabularyList: VocabularyList }

/** The translation of a text, or under "vocabularyList" the texts that the dictionary has already. */
export async function makeDialog(view: string, { props = {}, on = {} }: DialogOptions): Promise<RenderedDialog> {
  await textsFor('/packages/engine')
  const $el = document.createElement('div')
  // Saving, closing and $destroy all end here, so it may run twice: the flag keeps an app that
  // isn't mounted from being unmounted.
  const end = () => {
    if (isMounted) app.unmount()
    isMounted = false
    $el.remove()
  }
  const listeners = Object.fromEntries(
    Object.entries(on).map(([name, listener]) => [`on${name[0]!.toUpperCase()}${name.slice(1)}`, listener]),
  )
  const { i18nkey = '', ...own } = props
  let isMounted = false
  const app = createApp({
    render: () =>
      h(views[view] ?? TranslationEditor, {
        ...(view in views ? {} : { i18nKey: i18nkey }),
        ...own,
        ...listeners,
        // Stands behind the spread listeners and so replaces the caller's own onSave, which is
        // called by hand before the dialog ends.
        onSave: (...values: never[]) => {
          on.save?.(...values)
          end()
        },
        onClose: () => {
          on.close?.()
          end()
        },
      }),
  })
  const dialog: RenderedDialog = {
    $el,
    $mount: () => {
      if (!isMounted) app.mount($el)
      isMounted = true
      return dialog
    },
    $destroy: end,
  }
  return dialog
}
