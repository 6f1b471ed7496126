import type { BlockConfig, BlockParams, CubeLayout } from '@/contracts/engine'

/** Blocks that have another name today. */
const RENAMED: Record<string, string> = {
  AppPopularTopic: 'AppPopulartTopic',
  AppHomeBanners: 'AppHomeBanner',
  AppSmallBanners: 'AppSmallBanner',
}
/** Widgets that stand in for blocks of the older home templates, by their second code. */
const BY_SECOND_CODE: Record<string, string> = {
  'big-banner': 'AppHomeBanner',
  'small-banner': 'AppSmallBanner',
  'quick-nav': 'AppQuickNav',
  custom: 'AppCustom',
  news: 'AppNews',
  hottest: 'AppHottest',
  newest: 'AppNewest',
  'popular-knowledge': 'AppPopularKnowledge',
  'popular-topic': 'AppPopulartTopic',
  'popular-posts': 'AppPopularPosts',
  lecturer: 'AppLecturer',
  'branch-show': 'AppBranchShow',
}

const randomKey = () => Number(`${Math.floor(10_000 + Math.random() * 90_000)}${Date.now()}`).toString(36)

/** Settings that today's widgets expect and older ones lacked. */
function settingsFor(name: string, own: BlockParams): BlockParams {
  const style = Number(own.style)
  if (name === 'AppCustom')
    return {
      ...own,
      style: ({ 3: '2', 5: '4' } as Record<number, string>)[style] ?? '1',
      showComponentName: true,
      showMore: true,
      moreName: '查看全部',
    }
  const ranked = {
    ...own,
    dataRange: Number(own.dataRange),
    dataSource: Number(own.dataSource),
    configRanking: 10,
    showComponentName: true,
  }
  if (['AppPopularPosts', 'AppPopulartTopic', 'AppPopularKnowledge'].includes(name)) return { ...ranked, style: 1 }
  if (name !== 'AppNewest' && name !== 'AppHottest') return own
  return {
    ...ranked,
    style: name === 'AppNewest' ? ({ 1: 1, 3: 2, 2: 3 } as Record<number, number>)[style] : own.style,
    dataType: '1',
    showType: true,
    type: own.type || '0',
    typeOption: {
      value: ['0'],
      options: [
        { value: '0', label: '课程' },
        { value: '2', label: '专题' },
      ],
    },
  }
}

function renew(block: BlockConfig): BlockConfig {
  if (block.compAttr) return block
  const renewed: BlockConfig = { ...block, key: randomKey(), client: 2, extraParam: { ...block.extraParam } }
  if (!block.secondCode) return renewed
  renewed.name = RENAMED[block.name] ?? block.name
  const today = BY_SECOND_CODE[block.secondCode]
  if (today) Object.assign(renewed, { oldName: renewed.name, name: today })
  renewed.extraParam = settingsFor(renewed.name, renewed.extraParam)
  return renewed
}

/** Brings blocks stored in the older format up to date; others stay as they are. The designer may leave an entry without a block behind. */
export const resetHomeData = (layout: Partial<CubeLayout>): CubeLayout => ({
  ...layout,
  renderList: (layout.renderList ?? []).flatMap((entry) => {
    const blocks = Object.entries(entry ?? {}).filter(([, block]) => block)
    return blocks.length ? [Object.fromEntries(blocks.map(([cells, block]) => [cells, renew(block)]))] : []
  }),
})
