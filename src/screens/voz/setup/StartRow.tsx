/*
 * Lets a table choose between an open and a closed start. The edition decides which starts are
 * offered and how they and the note are worded; the choice itself lives with the owner, who gets
 * it through onPick.
 */
import {useLingui} from '@lingui/react/macro'
import {Segments} from '@/components/voz/kit/Segments'
import {
  SIG_STARTS_V1,
  SIG_STARTS_V2,
  sigStartNoteV1,
  sigStartNoteV2,
  sigStartWord,
} from '@/lib/voz/screen/starts'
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
  // Bound, because the note helpers call it as a plain function.
  const translate = i18n._.bind(i18n)
  // Segments works with string keys, so open travels as 'open' or 'closed' and is turned back into
  // a boolean on choosing.
  const starts = isV2 ? SIG_STARTS_V2 : SIG_STARTS_V1
  return (
    <SetupLine
      title={t`The start`}
      note={isV2 ? sigStartNoteV2(open, translate) : sigStartNoteV1(open, translate)}
    >
      <Segments
        testID="sigStart"
        label={t`The start`}
        choices={starts.map(({open}) => ({
          key: open ? 'open' : 'closed',
          name: sigStartWord(open, isV2, i18n),
        }))}
        chosen={open ? 'open' : 'closed'}
        onChoose={key => onPick(key === 'open')}
      />
    </SetupLine>
  )
}
