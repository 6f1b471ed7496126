/*
 * Keeps the open study connections of all members and tells devices about each other. Each new
 * connection is compared with the lines already there, then becomes the member's current device in
 * the shared study book, by which commits are judged.
 */
import type { Socket } from 'socket.io'
import type { SocketCall } from '~/local/site/types'
import { makeStudyBook } from './studyBook'

const MUST_STOP = 1002
const OTHER_DEVICE = 1003
const TOO_MANY = 1004

interface Line {
  memberId: string
  device: string
  socket: Socket
}

/** Tells a member's other devices when one more opens a course; with the rule of one device they must stop. */
export function serveStudySocket(socket: Socket, { member, query, state }: SocketCall): void {
  const book = state('study', makeStudyBook)
  const lines = state('studyLines', () => new Set<Line>())
  const line = { memberId: member.id, device: query.token, socket }
  // Gathered before the new line is added; a second connection with the same token is not another
  // device.
  const others = [...lines].filter(({ memberId, device }) => memberId === member.id && device !== line.device)
  lines.add(line)
  socket.on('disconnect', () => lines.delete(line))
  book.deviceOf.set(member.id, line.device)
  const send = ({ socket: to }: Line, type: number) => to.emit('message', { type })
  for (const other of others) send(other, book.isUnique() ? MUST_STOP : OTHER_DEVICE)
  if (others.length) send(line, OTHER_DEVICE)
  const { courseDetailMaxNumber: limit } = (book.companyRules.ONLINE_USER_NUMBER_CONTROL ?? {}) as {
    courseDetailMaxNumber?: number | string
  }
  // Counts members, not devices: three devices of one member are one.
  if (Number(limit) > 0 && new Set([...lines].map(({ memberId }) => memberId)).size > Number(limit))
    send(line, TOO_MANY)
}
