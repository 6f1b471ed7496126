import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** Which service writes along, and its socket's address; that holds its own authorisation, so it is never logged. */
export interface SpeechSocketDescriptor {
  /** 1 iFlytek, 4 Alibaba Cloud. */
  type: number
  url?: string
  /** With type 4. */
  appKey?: string
}

export const getVoiceWss = (): Promise<SpeechSocketDescriptor> => http.get(servicePath('ai/voice/auth/wss-new'))
