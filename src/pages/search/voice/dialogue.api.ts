import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

// The dialogue and the speech service are reached through the platform: no key of theirs is in the app.

export interface UnitConfig {
  serviceId: string
  version: string
  botId: string
}
export interface DialogueTurn {
  log_id: string
  version: string
  service_id: string
  /** Empty for a new dialogue. */
  session_id: string
  request: { query: string; user_id: string; hyper_params: { bernard_level: 0 } }
  dialog_state: { contexts: { SYS_REMEMBERED_SKILLS: string[] } }
}
export interface Option {
  option: string
}
export interface DialogueReply {
  result: {
    session_id: string
    response_list: {
      /** The skill that answers. */
      origin: string
      schema: { intent?: string; slots?: { name: string; normalized_word: string }[] }
      action_list: {
        type: 'satisfy' | 'event' | 'clarify' | 'failure'
        say?: string
        custom_reply?: string
        refine_detail?: { option_list?: Option[] }
      }[]
    }[]
  }
}

const at = (path: string) => servicePath(`system/voice-assistant/${path}`)
export const unitConfig = (): Promise<UnitConfig> => http.get(at('config'))
/** Kinds of the skills by id; "built": chats. */
export const getBotCategory = (): Promise<Record<string, string>> => http.get(at('skills'))
export const unitService = (turn: DialogueTurn): Promise<DialogueReply> => http.post(at('turn'), turn)
export const getAccessToken = (): Promise<{ token: string }> => http.get(at('token'))

/** How the speech service is to speak. */
export interface SpeechParams {
  tex: string
  tok: string
  spd: number
  pit: number
  vol: number
  per: number
}
/** A sound, or JSON with `err_no`. */
export const synthesise = (params: SpeechParams): Promise<Blob> =>
  http.get(at('speech'), { params, dataType: 'blob', timeout: 10_000 })
