/*
 * Turns DingTalk's callback calls into promises: each function picks its SDK method, and ask
 * fetches the SDK before it makes the call.
 */
import { messengerSdk, type DingTalkSdk } from './messengers'

type Call = DingTalkSdk['device']['screen']['rotateView']

const ask = async (choose: (sdk: DingTalkSdk) => Call, options: Record<string, unknown> = {}): Promise<unknown> => {
  const sdk = await messengerSdk('dingtalk')
  // With the options spread first, none of them can replace the callbacks that settle the promise.
  return new Promise((onSuccess, onFail) => choose(sdk)({ ...options, onSuccess, onFail }))
}

/** The messenger turns one way only, whatever direction was asked for. */
export const rotateView = () => ask((sdk) => sdk.device.screen.rotateView, { showStatusBar: true, clockwise: true })
export const resetRotateView = () => ask((sdk) => sdk.device.screen.resetView)
export const setTitle = (title: string) => ask((sdk) => sdk.biz.navigation.setTitle, { title })
