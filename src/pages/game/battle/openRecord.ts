import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { codeOf } from '@/common/request/failure'
import { getInitiatePkApi } from './battle.api'

const REFUSALS: Readonly<Record<number, string>> = {
  39102: 'mrl.475444985207066624',
  39103: 'mrl.475445032451706880',
}

/** Opens a battle for others to come in; says why it couldn't. Gives its id. */
export async function openRecord(request: Parameters<typeof getInitiatePkApi>[0]): Promise<string | undefined> {
  try {
    return (await masked(() => getInitiatePkApi(request)))?.id
  } catch (failure) {
    const refusal = REFUSALS[codeOf(failure)]
    if (refusal) toast(t(refusal))
    else showFailure(failure)
    return undefined
  }
}
