/*
 * Draws a sheet with three groups of rows: ways on to scores, voices and invitations, a choice
 * between two views of the table, and the table's rules in words. It keeps no state of its own.
 * The caller decides whether it is open, while the chosen view is read from and written to the
 * shared table settings, so a tap comes back as a moved check mark. Rows that lead elsewhere close
 * the sheet before they call their handler.
 */
import {useLingui} from '@lingui/react/macro'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import {useRuleWords} from '@/components/mariass/useRuleWords'
import type {MariassRules} from '@/lib/mariass/types'
import {setSettings, useTableSettings} from '@/state/mariass/settings'

interface Props {
  open: boolean
  rules: MariassRules
  onScores: () => void
  /** Only at a table of one's own. */
  onInvite?: () => void
  /** Where people talk. */
  onVoices?: () => void
  onClose: () => void
}

/** What a table offers beside its cards. */
export function TableMenu({open, rules, onScores, onInvite, onVoices, onClose}: Props) {
  const {t} = useLingui()
  // The two view rows write straight to these settings and don't call onClose, so the sheet stays
  // open while the choice changes.
  const {view} = useTableSettings()
  // The hook gives back a function, called here at once. It leaves out rules that are switched
  // off, so the number of rows varies. Each text is also its row's key, so no two may read the
  // same.
  const facts = useRuleWords()(rules)
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      label={t`Table`}
      testID="mariassTableMenu"
      onClose={onClose}
    >
      <SheetScroll fit head={<SheetHead title={t`Table`} />}>
        <SheetGroup>
          <SheetRow
            testID="mariassMenuScores"
            label={t`Scores`}
            onPress={() => {
              // Closing has to come first. In TableSheets both handlers set which sheet is open:
              // onClose asks for null, then onScores for 'scores'. The other way round the null
              // would come last and no sheet would open.
              onClose()
              onScores()
            }}
          />
          {onVoices && (
            <SheetRow
              testID="mariassMenuVoices"
              label={t`Voices`}
              onPress={() => {
                onClose()
                onVoices()
              }}
            />
          )}
          {onInvite && (
            <SheetRow
              label={t`Invite friends`}
              onPress={() => {
                onClose()
                onInvite()
              }}
            />
          )}
        </SheetGroup>
        <SheetSectionTitle title={t`The cloth`} />
        <SheetGroup>
          <SheetRow
            testID="mariassViewOver"
            label={t`Seen from above`}
            checked={view === 'over'}
            onPress={() => setSettings({view: 'over'})}
          />
          <SheetRow
            testID="mariassViewSeat"
            label={t`Seen from your chair`}
            checked={view === 'seat'}
            onPress={() => setSettings({view: 'seat'})}
          />
        </SheetGroup>
        <SheetSectionTitle title={t`Rules of this table`} />
        <SheetGroup>
          {facts.map(fact => (
            <SheetRow key={fact} chevron={false} label={fact} />
          ))}
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
