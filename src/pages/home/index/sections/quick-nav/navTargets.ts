import { openPage, type PageTarget } from '@/common/navigation/navigation'

/** Where each entry leads and its own icon. */
const TARGETS: Record<string, { icon: string; to: (name: string) => string | PageTarget }> = {
  course: { icon: 'icon-com-course', to: (title) => ({ name: 'newAndHotList', query: { title, type: '0', orderBy: '1' } }) },
  special: { icon: 'icon-com-subject', to: (title) => ({ name: 'newAndHotList', query: { title, type: '2', orderBy: '1' } }) },
  activity: { icon: 'icon-com-survey', to: () => '/home/research' },
  knowledge: { icon: 'icon-com-knowledge', to: () => '/home/knowledge' },
  competition: { icon: 'icon-com-trophy', to: () => '/home/match/index' },
  ask: { icon: 'icon-com-question', to: () => '/home/ask' },
  ranking: { icon: 'icon-com-rank', to: () => '/rank' },
  download: { icon: 'icon-com-download', to: () => '/profile/download' },
}

export const iconOf = (code: string): string => TARGETS[code]?.icon ?? 'icon-com-grid'

export async function routerGo(code: string, name: string): Promise<void> {
  const target = TARGETS[code]
  if (target) await openPage(target.to(name))
}
