/*
 * Shows a file in the conversation as loading, uploads it and writes the outcome to that same
 * entry. Uploads share one abort signal, which fires when the owning scope is disposed.
 */
import { onScopeDispose } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { uploadAttachment } from '@/components/forms/UploaderH5/uploadAttachment.api'
import type { AiChatMessage } from '../shared/chat.types'

/** Puts a file into the conversation and stores it; its entry goes on from there. */
export function useAttachments(push: (entry: AiChatMessage) => AiChatMessage): (file: File) => Promise<void> {
  const leaving = new AbortController()
  onScopeDispose(() => leaving.abort())
  return async (file) => {
    // Later changes go to what `push` returns, not to the literal passed in.
    const entry = push({
      role: 'user',
      type: 'file',
      content: '',
      name: file.name,
      size: file.size,
      fileStatus: 'loading',
    })
    try {
      entry.response = await uploadAttachment(file, () => undefined, leaving.signal)
      entry.fileStatus = 'success'
    } catch (failure) {
      entry.fileStatus = 'error'
      // An upload cut off by leaving still ends as 'error', but without a message.
      if (!leaving.signal.aborted) showFailure(failure)
    }
  }
}
