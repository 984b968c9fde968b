// That shared photos are masked is said on each kind's reports, until the user closes it there.
import { saved } from '@/session/saved'
import { wordOf } from '../kinds'

const [DUE, CLOSED] = [1, 2]
const flags = {
  tongue: saved('tongueStatus', DUE),
  face: saved('faceStatus', DUE),
  hand: saved('handStatus', DUE),
  constitution: saved('constitutionStatus', DUE),
  dialectical: saved('dialecticalStatus', DUE),
}

export const noticeDue = (type: number) => flags[wordOf(type)].value !== CLOSED
export const closeNotice = (type: number) => void (flags[wordOf(type)].value = CLOSED)
