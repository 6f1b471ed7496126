/*
 * Keeps the notes and audit records of the local site in two arrays and puts sample notes into
 * each place when it is first asked for. Reading by place goes through of, which must run before a
 * search there can find the samples. New notes and audits are pushed onto the arrays by the
 * caller.
 */
import { fromNow, bilingual, type Company, makeId } from '~/local/site/types'

export interface Note {
  id: string
  /**
   * Names the course and the resource together; equal keys mean the same place.
   */
  key: string
  memberId: string
  content: string
  isPublic: 0 | 1
  modifyDate: number
  essenceStatus?: number
  requestId?: string
}
export interface Audit {
  id: string
  noteId: string
  modifyDate: number
  auditStatus: 0 | 1 | 2
  auditNote?: string
  afterContent: string
}

const DAY = 86_400_000

/**
 * The time is shown as minutes and seconds, 80 as 01:20, while data-time keeps the bare seconds.
 * There is no part for hours: 3600 reads 60:00.
 */
const bookmark = (second: number, title: string) => {
  const time = [Math.floor(second / 60), second % 60].map((part) => String(part).padStart(2, '0')).join(':')
  return `<p class="ql-bookmark" contenteditable="false"><i class="icon-com icon-com-icon-pin2 icon-com-bookmark"></i> ${time} <input class="editor" type="text" disabled="" data-time="${second}" maxlength="12" value="${title}"><i class="icon-com icon-com-edit"></i></p>`
}
const samples: [zh: string, en: string][] = [
  [
    `<p><strong>上锁挂牌四步</strong></p><ol><li>告知受影响的同事</li><li>停机</li><li>断开能源</li><li>上锁并挂牌</li></ol>${bookmark(45, '演示')}<p>最后一定要试启动。</p>`,
    `<p><strong>Lock-out in four steps</strong></p><ol><li>Tell the colleagues concerned</li><li>Stop the machine</li><li>Cut the energy</li><li>Lock and tag</li></ol>${bookmark(45, 'Shown here')}<p>Always try to start it at the end.</p>`,
  ],
  [
    `<p>护目镜一年一换，有划痕马上换。</p>${bookmark(80, '护目镜')}`,
    `<p>Goggles: a new pair every year, at once when they are scratched.</p>${bookmark(80, 'Goggles')}`,
  ],
  [
    '<p>疏散集合点：<u>二号门停车场</u>。班组长点名后向安全员报告。</p>',
    '<p>Meeting point: <u>car park at gate two</u>. Team leaders count heads and report to the safety officer.</p>',
  ],
]

/** Notes by course and resource; whoever opens a section first finds some there. */
export function makeNoteBook({ members }: Company) {
  const notes: Note[] = []
  const audits: Audit[] = []
  const known = new Set<string>()
  function of(key: string): Note[] {
    // Samples come once for each key; without this mark every read would add three more.
    if (!known.has(key)) {
      known.add(key)
      // The authors are members 3, 5 and 7, so the company needs at least eight. Their notes are
      // two, three and four days old, the first being the newest.
      samples.forEach((content, n) => {
        notes.push(
          bilingual(
            {
              id: makeId('note', notes.length),
              key,
              memberId: members[n * 2 + 3]!.id,
              isPublic: 1 as const,
              modifyDate: fromNow(-(n + 2) * DAY),
              ...(!n && { essenceStatus: 1 }),
            },
            { content },
          ),
        )
      })
    }
    // The array is new, but the notes in it are those of the book: sorting it is harmless, while
    // changing a note changes the stored one.
    return notes.filter((note) => note.key === key)
  }
  return { notes, audits, of }
}
