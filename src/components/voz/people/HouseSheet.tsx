/*
 * Shows a sheet about one player of the house, with name, skin and, where there is one, a word for
 * the level. It is open while `house` is given. The last house is kept in state, so that the
 * contents are still there while the sheet closes and `house` is already null.
 */
import {useLingui as useTexts} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {houseLevelWord} from '@/lib/voz/house-tables/words'
import type {Translate} from '@/lib/voz/words/call'
import type {VozHouse} from '@/state/voz/profile-target'
import {compactProfile, ProfileHero} from './ProfileHero'

/**
 * The levels 0, 1 and 2 have a word; any other gives undefined, and the note then leaves the level
 * out.
 */
export const houseLevelWords = (level: number, translate: Translate) =>
  [0, 1, 2].includes(level) ? houseLevelWord(level, translate) : undefined

interface Props {
  house: VozHouse | null
  onClose: () => void
}

/** A player of the house, whose seat was tapped. */
export function HouseSheet({house, onClose}: Props) {
  const {t} = useLingui()
  const {_} = useTexts()
  const {height} = useWindowDimensions()
  const [last, setLast] = useState(house)
  // Set while rendering, so the former house is not shown first. The comparison keeps this from
  // looping, and null is not stored.
  if (house && house !== last) setLast(house)
  if (!last) return null
  const {name, level, skin} = last
  const words = houseLevelWords(level, _)
  const line = t`Plays for the house`
  return (
    <MirvakSheet
      open={!!house}
      onClose={onClose}
      label={name}
      tone="dusk"
      rest={Math.round(height / 2)}
      testID="sigHouseSheet"
    >
      <SheetScroll fit>
        <SheetHead title={t`House player`} />
        <ProfileHero
          label={name}
          did={`house:${name}`}
          name={name}
          avatar={null}
          showRank={false}
          note={words ? `${words} · ${line}` : line}
          skin={skin}
          compact={compactProfile(height)}
        />
      </SheetScroll>
    </MirvakSheet>
  )
}
