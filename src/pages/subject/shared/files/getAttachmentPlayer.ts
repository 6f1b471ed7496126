/*
 * Resolves to the audio component for kind 5 and to the video one otherwise.
 */
import type { Actions } from '@/common/dispatch'

const SOUND = 5

export const getAttachmentPlayer: Actions['getAttachmentPlayer'] = async (kind) =>
  (kind === SOUND ? await import('./SubjectDownloadAudio.vue') : await import('./SubjectDownloadVideo.vue')).default
