import type { ChartOption } from '@/components/charts/chart'
import { t } from '@/common/i18n/i18n'
import type { BoardSlices } from '../boards.types'
import { CYAN } from './chartColors'
import { getOption, line } from './dashLineOptions'

/** How many sign in each day. */
export const loginsByDay = (rows: BoardSlices['loginActivityStatus'] = []): ChartOption =>
  getOption({
    leftUnit: t('mrl.105210'),
    xAxis: rows.map(({ day, month }) => String(day ?? month).replace(/^\d{4}(\d\d)(\d\d)$/, '$1-$2')),
    series: [
      line(
        t('mrl.204183'),
        rows.map(({ loginMenCnt }) => loginMenCnt),
        CYAN,
      ),
    ],
  })
