import {useEffect, useEffectEvent, useState} from 'react'
import {announce} from '@/platform/accessibility'
import {useAppState} from '@/platform/app-state'
import {keyOf, type RoomLine} from '@/state/live/lines'
import {useSession} from '@/state/session'
import {useIsUnnamed} from './useNamedGift'
import {useSaid} from './useSaid'

interface Props {
  lines: readonly RoomLine[]
  isOwnRoom: boolean
  /** Whose words are read out; without it, everybody's. Gifts always are. */
  of?: string
  /** The room is put away. */
  isAway?: boolean
}

/** So many are read out of what comes at once. */
const MOST = 3

/** Tells a screen reader what others write in a room, and each gift: its giver, too, hears that it went out. */
export function HeardLines({lines, isOwnRoom, of, isAway = false}: Props) {
  const did = useSession().currentAccount?.did
  const isInFront = useAppState() === 'active' && !isAway
  // What was there before is nothing new, and a line that comes back into the last few was heard.
  const [isFirst] = useState(() => {
    const heard = new Set(lines.map(keyOf))
    return (key: string) => !heard.has(key) && !!heard.add(key)
  })
  const isHeard = ({did: author, kind}: RoomLine) =>
    kind === 'gift' || (kind === 'chat' && author !== did && (!of || author === of))
  const said = lines.filter(line => line.isNew && isHeard(line))
  // What was too much at once isn't read out later either, when one of the last is taken away.
  useEffect(() => {
    for (const line of said.slice(0, -MOST)) isFirst(keyOf(line))
  })
  return said
    .slice(-MOST)
    .map(line => (
      <Heard
        key={keyOf(line)}
        line={line}
        isOwnRoom={isOwnRoom}
        onWords={words => isFirst(keyOf(line)) && isInFront && announce(words)}
      />
    ))
}

interface HeardProps {
  line: RoomLine
  isOwnRoom: boolean
  onWords: (words: string) => void
}

function Heard({line, isOwnRoom, onWords}: HeardProps) {
  const {isHidden, spoken} = useSaid(line, isOwnRoom)
  const isUnnamed = useIsUnnamed(line.gift)
  const tell = useEffectEvent(() => onWords(spoken))
  // Who wrote it may still be on its way, and what a gift is called here.
  useEffect(() => {
    if (!isHidden && !isUnnamed) tell()
  }, [isHidden, isUnnamed])
  return null
}
