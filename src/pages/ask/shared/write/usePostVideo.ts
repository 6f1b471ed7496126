/*
 * Fills the video fields of a post from the phone's picker, the phone's recorder or a browser's
 * file field. All three ways end in `take`, which writes into the `video` object that the caller
 * handed in, so nothing has to be returned. `attempt` surrounds the sending and turns a failure
 * into a message.
 */
import type { Ref } from 'vue'
import { indexApi, sysAPI, uploadAPI } from '@/common/api/sysPaths'
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useLeft } from '@/common/navigation/useLeft'
import { hasContainer } from '@/common/platform/container'
import { isCloudFileOpen } from '@/common/settings/addresses'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { drawCover } from '@/components/forms/videos/drawCover'
import { isVideo } from '@/components/forms/videos/isVideo'
import { followPicker, pickFiles } from '@/components/forms/ImageUploader/pickFiles'
import { pictureOf, storeFile, uploadPicture } from '@/components/forms/ImageUploader/storePicture'
import type { MediaPickItem, UploadedFile } from '@/contracts/media'
import { isExpertFn } from '../posts.api'
import type { PostForm } from '../posts.types'

type Video = Pick<PostForm, 'videoId' | 'videoPath' | 'videoCoverPath' | 'videoSize'>

/**
 * With cloud files open, one address serves the video and the pictures of both platforms;
 * otherwise `cloud` is false and each gets its own.
 */
function recorderAddresses() {
  const at = (path: string) => joinUrl(getLocalBackendUrl(), path)
  const { uploadVideo, uploadPhoto } = uploadAPI()
  const cloud = isCloudFileOpen() && at(sysAPI().cloudFileUpload)
  return {
    video: cloud || at(uploadVideo),
    android: cloud || at(indexApi().homeImgUpload_URL),
    ios: cloud || at(uploadPhoto),
  }
}

/** Experts may send long ones. */
async function mayBeLong(): Promise<boolean> {
  // A failed lookup ends as undefined, which `Number` turns into NaN: the member is then treated
  // as no expert, and can still add a video.
  const expert = await masked(isExpertFn).catch((failure: unknown) => void console.warn('expert', failure))
  return Number(expert?.auditStatus) === 1 && Number(expert?.activeStatus) === 1
}

/** The one video that stands beside the words of a post. */
export function usePostVideo(field: Ref<HTMLInputElement | null>, video: Video) {
  const isLeft = useLeft()
  /** The phone tells the video first and its cover after it. */
  function take(files: UploadedFile[]): void {
    // The order of the files counts, since a video empties the cover: video then cover keeps both,
    // while a cover told first would be lost.
    for (const file of files) {
      if (!isVideo(file)) video.videoCoverPath = pictureOf(file)?.address ?? ''
      else
        Object.assign(video, {
          videoId: file.id,
          videoPath: pictureOf(file, false)?.address ?? '',
          videoSize: file.size,
          videoCoverPath: '',
        } satisfies Video)
    }
  }
  async function attempt(work: () => Promise<unknown>): Promise<void> {
    try {
      await work()
    } catch (failure) {
      console.warn('video', failure)
      if (hasContainer()) toast(t('mrl.1072989'))
      else showFailure(failure)
    }
  }

  const { submit: pick } = useSubmit(async () => {
    if (!hasContainer()) return field.value?.click()
    const item: MediaPickItem = { type: 'video', url: '', isLong: await mayBeLong() }
    // The lookup above takes time, and a picker must not open once the member has left the page.
    if (isLeft()) return
    await attempt(() => pickFiles([{ ...item, num: 1 }], [{ ...item, canSelNum: 1 }], take))
  })
  const { submit: read } = useSubmit(async ({ target }: Event) => {
    const input = target as HTMLInputElement
    // Taken out before the field is cleared, because clearing empties its file list too.
    const [file] = input.files ?? []
    // Cleared, the same file can be chosen once more.
    input.value = ''
    if (!file) return
    await attempt(async () => {
      // Storing and drawing run side by side. If either rejects, `take` isn't reached and the form
      // keeps the video it had.
      const [stored, cover] = await Promise.all([storeFile(file), drawCover(file)])
      take([{ ...stored, contentType: file.type, size: file.size }])
      // Without a cover it is still a video.
      if (cover)
        video.videoCoverPath = await uploadPicture(cover).then(
          ({ address }) => address,
          () => '',
        )
    })
  })

  /** Opens the phone's recorder for short videos; browsers have their own field for them. */
  const { submit: record } = useSubmit(async () => {
    if (!hasContainer()) return field.value?.click()
    const to = recorderAddresses()
    const isLong = await mayBeLong()
    if (isLeft()) return
    // The phone answers through the two callbacks that `followPicker` supplies, and the files
    // arrive in `take` as they do from the picker.
    await attempt(() =>
      followPicker(
        (uploadSuccess, uploadFailed) =>
          dispatch('callHandler', 'openShortVideo', {
            videoParams: { type: 'video', num: 1, url: to.video, isLong },
            picUrlAnd: to.android,
            picUrlIOS: to.ios,
            uploadSuccess,
            uploadFailed,
          }),
        take,
      ),
    )
  })
  // Empties the fields in place, so whoever holds the `video` object sees them go.
  const drop = () =>
    void Object.assign(video, { videoId: '', videoPath: '', videoCoverPath: '', videoSize: 0 } satisfies Video)

  return { pick, read, record, drop }
}
