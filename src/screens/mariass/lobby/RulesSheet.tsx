import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
  SheetSwitchRow,
} from '@/components/MirvakSheet'
import type {HouseLevel} from '@/lib/mariass/house/levels'
import {setSettings, useTableSettings} from '@/state/mariass/settings'

const TARGETS = [51, 101, 151]
const LEVELS: Record<HouseLevel, MessageDescriptor> = {
  easy: msg`Easy-going`,
  normal: msg`Experienced`,
  expert: msg`Merciless`,
}

/** How the next match is played, and with whom. */
export function RulesSheet({open, onClose}: {open: boolean; onClose: () => void}) {
  const {t, i18n} = useLingui()
  const settings = useTableSettings()
  const {mode, target, emji, sleepCard, teisEndsMatch, sly} = settings
  const levels = (who: 'partner' | 'rivals') =>
    Object.entries(LEVELS).map(([level, words]) => (
      <SheetRow
        key={level}
        testID={`mariass-${who}-${level}`}
        label={i18n._(words)}
        checked={settings[who] === level}
        onPress={() => setSettings({[who]: level})}
      />
    ))
  return (
    <MirvakSheet
      open={open}
      tone="dusk"
      testID="mariassRulesSheet"
      label={t`Rules and players`}
      onClose={onClose}
    >
      <SheetScroll head={<SheetHead title={t`Rules and players`} />}>
        <SheetSectionTitle title={t`Bidding`} />
        <SheetGroup>
          <SheetRow
            label={t`Open bidding`}
            note={t`Everybody names trumps, each higher than the last`}
            checked={mode === 'billet'}
            onPress={() => setSettings({mode: 'billet'})}
          />
          <SheetRow
            testID="mariassTurnike"
            label={t`A card is turned up`}
            note={t`Take its suit as trumps, or pass`}
            checked={mode === 'turnike'}
            onPress={() => setSettings({mode: 'turnike'})}
          />
        </SheetGroup>
        <SheetSectionTitle title={t`The match ends at`} />
        <SheetGroup>
          {TARGETS.map(points => (
            <SheetRow
              key={points}
              label={i18n.number(points)}
              checked={target === points}
              onPress={() => setSettings({target: points})}
            />
          ))}
        </SheetGroup>
        <SheetSectionTitle title={t`Cheats`} />
        <SheetGroup>
          <SheetSwitchRow
            label={t`Emji`}
            note={t`Hold a wrong card, and it is played. Whoever notices can call it out.`}
            value={emji}
            onChange={value => setSettings({emji: value})}
          />
          {emji && (
            <SheetSwitchRow
              label={t`The sleeping card`}
              note={t`A card that was kept back can be put to sleep`}
              value={sleepCard}
              onChange={value => setSettings({sleepCard: value})}
            />
          )}
          {emji && (
            <SheetSwitchRow
              label={t`The house cheats, too`}
              value={sly}
              onChange={value => setSettings({sly: value})}
            />
          )}
          <SheetSwitchRow
            label={t`A teis ends the match`}
            note={t`Whoever bids and takes no trick has lost`}
            value={teisEndsMatch}
            onChange={value => setSettings({teisEndsMatch: value})}
          />
        </SheetGroup>
        <SheetSectionTitle title={t`Your partner`} />
        <SheetGroup>{levels('partner')}</SheetGroup>
        <SheetSectionTitle title={t`Your rivals`} />
        <SheetGroup>{levels('rivals')}</SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
