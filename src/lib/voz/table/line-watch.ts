import type {SigOnlineTable} from './record'
import {type LineChange, lineChanges, lineDown, SIG_LOST_GRACE_MS} from './signs'

export interface LineNotice extends Pick<LineChange, 'kind' | 'name'> {
  /** When it was raised: the same news again is told again. */
  key: number
}

export interface LinesNow {
  notice: LineNotice | null
  /** Lost a moment ago: a tunnel is no news. */
  settling: ReadonlySet<string>
}

type Timer = ReturnType<typeof setTimeout>

/** Notices whose line is lost, back or left for good, and tells what is worth telling. */
export class LineWatch {
  private table: SigOnlineTable | null = null
  private readonly timers = new Map<string, Timer>()
  /** Whose loss was told. */
  private readonly told = new Set<string>()

  constructor(
    private readonly me: string | null,
    private readonly onChange: (change: Partial<LinesNow>) => void,
  ) {}

  see(table: SigOnlineTable | null) {
    const changes = lineChanges(this.table, table, this.me)
    this.table = table
    let last: LineChange | undefined
    for (const change of changes) {
      if (change.kind === 'lost') {
        this.wait(change)
        continue
      }
      const {did, kind} = change
      clearTimeout(this.timers.get(did))
      this.timers.delete(did)
      const wasTold = this.told.delete(did)
      if (kind === 'left' || wasTold) last = change
    }
    if (changes.length) this.onChange({settling: new Set(this.timers.keys())})
    if (last) this.tell(last)
  }

  stop() {
    for (const timer of this.timers.values()) clearTimeout(timer)
    this.timers.clear()
  }

  private wait(change: LineChange) {
    const {did} = change
    if (this.timers.has(did)) return
    const timer = setTimeout(() => {
      this.timers.delete(did)
      this.onChange({settling: new Set(this.timers.keys())})
      // The match may have ended meanwhile.
      if (this.table?.phase !== 'playing' || !lineDown(this.table, did)) return
      this.told.add(did)
      this.tell(change)
    }, SIG_LOST_GRACE_MS)
    this.timers.set(did, timer)
  }

  private tell({kind, name}: LineChange) {
    this.onChange({notice: {key: Date.now(), kind, name}})
  }
}
