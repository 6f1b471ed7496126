import { requestBranchHome } from './business.api'

/** Rejects when the member may not see the home, or when nobody could say. */
export async function validateBranchHome({
  id,
  isLogin,
  previewFront,
}: {
  id: string
  isLogin: boolean
  previewFront?: 1
}): Promise<void> {
  await requestBranchHome(id, { isLogin, previewFront })
}
