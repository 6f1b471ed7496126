import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

/** 1: the account is cancelled. */
export const logOff = (): Promise<number> => http.post(servicePath('human/member/log-off'))
export const updatePassword = (body: { oldPword: string; newPword: string }): Promise<void> =>
  http.post(servicePath('human/password/update'), { ...body, encrypt: true })

/** The advertisement of that place in the app; 3: the page about the app. */
export const getImgId = (params: { type: 3 }): Promise<{ id?: string } | null> =>
  http.get(servicePath('system/advertisement-config/by-type'), { params })
export const getImgPath = (params: { advertisementConfigId: string }): Promise<{ imagePath?: string }[] | null> =>
  http.get(servicePath('system/advertisement/list'), { params })
