import type {
  CollectDescriptor,
  ReaderShareInfo,
  ScoreDescriptor,
  ShareMessage,
  ShareTemplate,
} from '@/contracts/sharing'
import { composeMessage } from './composeMessage'

interface Parts {
  message: ShareMessage
  templates: Record<string, ShareTemplate>
  collect?: CollectDescriptor
  score?: ScoreDescriptor
}

/** The native readers have a share sheet of their own: it needs the message and the texts of the channels as this one does. */
export const packageShareInfo = async ({ message, templates, collect, score }: Parts): Promise<ReaderShareInfo> => ({
  share: composeMessage(message),
  templates,
  ...(collect && { collect }),
  ...(score && { score }),
})
