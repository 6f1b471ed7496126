/*
 * Shows GetPhoneImage over the page and resolves with the files it reported, or with an empty list
 * if it reported none.
 */
import { h, ref } from 'vue'
import type { Actions } from '@/common/dispatch'
import { mountOver } from '@/common/navigation/mountOver'
import type { UploadedFile } from '@/contracts/media'
import GetPhoneImage from './GetPhoneImage.vue'

export const getPhoneImage: Actions['getPhoneImage'] = ({ mutil = false } = {}) =>
  new Promise((resolve) => {
    const isShown = ref(true)
    let files: UploadedFile[] = []
    // The render function reads isShown, so returnStatus only hides the picker; it stays mounted
    // until onEnd removes it.
    const remove = mountOver(() =>
      h(GetPhoneImage, {
        status: isShown.value,
        mutil,
        returnStatus: () => (isShown.value = false),
        // The answer is JSON holding lists of files, flattened into one; a later answer replaces
        // an earlier one.
        captureDataupdate: (answer: string) => (files = (JSON.parse(answer) as UploadedFile[][]).flat()),
        onEnd: () => {
          remove()
          resolve(files)
        },
      }),
    )
  })
