/*
 * Draws the choice between an open and a closed start, with the list, names and note of the rules
 * in use. Segments works with string keys, so the boolean goes out as 'open' or 'closed' and comes
 * back to onPick by comparison.
 */
import {useLingui} from '@lingui/react/macro'
import {Segments} from '@/components/sig/kit/Segments'
import {SIG_STARTS_V1, SIG_STARTS_V2, sigStartNoteV1, sigStartNoteV2} from '@/lib/sig/screen/starts'
import {START_WORDS} from '@/lib/sig/words/rules'
import {upperFirst} from '@/lib/strings/text'
import {SetupLine} from './SetupLine'

interface Props {
  open: boolean
  /** The table plays by the rules of the games edition. */
  isV2: boolean
  onPick: (open: boolean) => void
}

/** How the pieces of a table start. */
export function StartRow({open, isV2, onPick}: Props) {
  const {t, i18n} = useLingui()
  const isArabic = i18n.locale === 'ar'
  // Bound because it is handed on as a plain function and would lose its i18n.
  const translate = i18n._.bind(i18n)
  // In V2 Arabic shows the name as it is; other languages get the key with a capital.
  const choices = isV2
    ? SIG_STARTS_V2.map(({key, open, name}) => ({open, name: isArabic ? name : upperFirst(key)}))
    : SIG_STARTS_V1.map(({open}) => ({
        open,
        name: translate(START_WORDS[open ? 'open' : 'closed']),
      }))
  return (
    <SetupLine
      title={t`The start`}
      note={isV2 ? sigStartNoteV2(open, translate) : sigStartNoteV1(open, translate)}
    >
      <Segments
        testID="sigStart"
        label={t`The start`}
        choices={choices.map(({open, name}) => ({key: open ? 'open' : 'closed', name}))}
        chosen={open ? 'open' : 'closed'}
        onChoose={key => onPick(key === 'open')}
      />
    </SetupLine>
  )
}
