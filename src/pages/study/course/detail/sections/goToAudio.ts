import { openPage } from '@/common/navigation/navigation'
import type { CoursePage } from '../coursePage'

/** The slides of a sound stand on a page of their own, where the sound goes on. */
export async function goToAudio({ state, player, courseId, source, isPreview }: CoursePage): Promise<void> {
  const { id, subFileId: attachmentId, subfileName: name } = state.options
  const location = player.value?.getVideoCurrentTime?.() ?? 0
  await openPage({
    name: 'study-audio-pdf',
    // Beside the path: the address of a file is nobody else's.
    params: {
      options: JSON.stringify({ ...state.options, location, preview: isPreview }),
      attachmentOption: JSON.stringify({
        attachmentId,
        cName: 'c-pdf',
        courseId,
        encryption: 1,
        id,
        location: '1',
        name,
        size: 0,
        playbackRatesSwitch: player.value?.playbackRatesSwitch,
      }),
      source: JSON.stringify(source.value),
    },
  })
}
