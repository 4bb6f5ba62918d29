/*
 * Builds the import batches that a world begins with and marks the people who came with them. It
 * writes batchId into the entries it is given, so they must be the very objects that the register
 * will hold.
 */
import {uuidOf} from '../../world/ids'
import type {Batch} from '../office'
import type {Entry} from '../register'

interface File {
  fileName: string
  /** Places in the list of agents. */
  agent: number
  /**
   * Also a place in the list of agents, turned into byId.
   */
  by: number
  people: number
  errors: number
  isRolledBack?: boolean
}

/** Newest first. */
const FILES: File[] = [
  {fileName: 'Médina mars.xlsx', agent: 1, by: 1, people: 412, errors: 6},
  {fileName: 'سلا - الدفعة الثانية.csv', agent: 8, by: 0, people: 260, errors: 0},
  {fileName: 'hassan_old.xls', agent: 3, by: 0, people: 188, errors: 31, isRolledBack: true},
]

/** Some agents' last people came with a spreadsheet. */
export function seededImports(people: Entry[], agentIds: string[]): Batch[] {
  return FILES.map(({fileName, agent, by, people: imported, errors, isRolledBack = false}) => {
    const id = uuidOf(`import ${fileName}`)
    const agentId = agentIds[agent]
    if (!isRolledBack) {
      // Of an agent's 2400 people the last 412 get the batch id. A count of 0 would mark them all,
      // as slice(-0) takes everything. A rolled back file marks nobody.
      const own = people.filter(entry => entry.agentId === agentId)
      for (const entry of own.slice(-imported)) entry.batchId = id
    }
    const total = imported + errors
    return {id, fileName, isRolledBack, imported, total, errors, agentId, byId: agentIds[by]}
  })
}
