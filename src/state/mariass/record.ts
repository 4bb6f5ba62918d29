import {readCounts} from '@/lib/games/stored'
import {useStorage} from '@/storage'
import {mariassStore} from './store'

const FRESH = {
  /** Hands played, and those that brought the person's team more than the other. */
  hands: 0,
  handsWon: 0,
  /** Contracts that the person bid, and made. */
  contracts: 0,
  contractsMade: 0,
  /** Contracts in which the person's team took every trick. */
  capots: 0,
  /** Contracts without a trick: the other team's, and the person's own. */
  teisGiven: 0,
  teisTaken: 0,
  /** The person's claims of a wrong card. */
  emjiRight: 0,
  emjiWrong: 0,
  /** The person's wrong cards that were called out. */
  caught: 0,
  /** Experience points. */
  xp: 0,
}

/** The results of the person who plays on this phone. */
export type MariassRecord = typeof FRESH

const RECORD = ['record']

const readRecord = (raw: unknown): MariassRecord => readCounts(raw, FRESH)

export const updateRecord = (change: (record: MariassRecord) => MariassRecord) =>
  mariassStore.set(RECORD, change(readRecord(mariassStore.get(RECORD))))

export function useRecord(): MariassRecord {
  const [stored] = useStorage(mariassStore, RECORD)
  return readRecord(stored)
}
