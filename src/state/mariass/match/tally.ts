import {type Seat, teamOf} from '@/lib/mariass/seats'
import type {MariassHandResult} from '@/lib/mariass/types'
import type {MariassRecord} from '../record'

const ME: Seat = 0

/** A hand of the person at this phone, added to what they have done before. */
export function tally(record: MariassRecord, result: MariassHandResult): MariassRecord {
  const {contract, points, made, capot, teis, emji} = result
  const us = teamOf(ME)
  const bidders = teamOf(contract.bidder)
  const won = points[us] > points[1 - us]
  const bid = contract.bidder === ME
  const ourCapot = capot && bidders === us
  const given = teis && bidders !== us
  const calledIt = emji?.by === ME && emji.correct
  const add = (yes: boolean | undefined, worth = 1) => (yes ? worth : 0)
  return {
    hands: record.hands + 1,
    handsWon: record.handsWon + add(won),
    contracts: record.contracts + add(bid),
    contractsMade: record.contractsMade + add(bid && made),
    capots: record.capots + add(ourCapot),
    teisGiven: record.teisGiven + add(given),
    teisTaken: record.teisTaken + add(teis && !given),
    emjiRight: record.emjiRight + add(calledIt),
    emjiWrong: record.emjiWrong + add(emji?.by === ME && !emji.correct),
    caught: record.caught + add(emji?.accused === ME && emji.correct),
    xp:
      record.xp +
      (won ? 6 : 1) +
      add(bid && made, 8) +
      add(ourCapot, 25) +
      add(given, 25) +
      add(calledIt, 15),
  }
}
