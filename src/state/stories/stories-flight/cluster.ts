import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A face of the story tray, as the tray hands it to the flight. */
export interface ClusterFace {
  /** An account, or "you". */
  did: string
  at: number
  /** Picture of the latest story. */
  thumb?: string
  unseen: boolean
  live?: boolean
  fades?: boolean
  plain?: boolean
  avatar?: string
}

const FIELDS = ['did', 'at', 'thumb', 'unseen', 'live', 'fades', 'plain', 'avatar'] as const

const cluster = createStore<readonly ClusterFace[]>([])

export const useClusterFaces = () => cluster.useValue()

/** The tray calls it whenever it likes: only faces that differ are taken. */
export function setClusterFaces(faces: readonly ClusterFace[]) {
  const now = cluster.get()
  const same =
    faces.length === now.length &&
    faces.every((face, i) => FIELDS.every(field => face[field] === now[i][field]))
  if (!same) cluster.set(faces)
}

registerAccountReset('story faces', () => setClusterFaces([]))
