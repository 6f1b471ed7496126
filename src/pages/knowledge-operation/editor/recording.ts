import type { RecordVideoOption } from '@/contracts/media'

/** The phone's camera, for whoever writes. Seconds. */
export const recording: RecordVideoOption = {
  isFrontCamera: false,
  flipCamera: true,
  lowerRecordTimeLimit: '3',
  upperRecordTimeLimit: '300',
  abortRecord: false,
  message: '',
}
