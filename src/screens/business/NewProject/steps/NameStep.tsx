import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {SheetField} from '@/components/MirvakSheet'
import type {PlaceKind} from '@/lib/business/draft/draft'
import {isKitchen, type ProjectKind} from '@/lib/business/kind'
import {NAME_MAX} from '@/lib/business/limits'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {Ask} from '../Ask'
import {BareQuestion} from '../bare'
import {PreviewCard} from '../pieces/PreviewCard'

interface Props {
  kind: ProjectKind | null
  placeKind: PlaceKind | null
  city?: string
  value: string
  onChange: (name: string) => void
  onDone: () => void
}

export function NameStep({kind, placeKind, city, value, onChange, onDone}: Props) {
  const {t} = useLingui()
  const isBare = useContext(BareQuestion)
  const {data: projects} = useProjectsQuery(kind === 'food')
  const hasKitchen = useFoodSettingsQuery(kind === 'food').data?.exists && projects?.some(isKitchen)
  const note =
    kind === 'food' && hasKitchen
      ? t`You have one kitchen here already. A second one needs an account of its own.`
      : kind === 'stay'
        ? t`Guests look for it by this name.`
        : kind === 'page'
          ? t`It appears at the top of the page.`
          : t`People find you by this name.`
  return (
    <Ask question={t`What is it called?`} note={note}>
      <SheetField
        testID="wizardName"
        placeholder={t`Its name`}
        hint={t`The name that everybody sees`}
        // On a page that one comes by, the keyboard waits for a tap.
        autoFocus={!isBare}
        autoCapitalize="words"
        maxLength={NAME_MAX}
        returnKeyType="next"
        onSubmitEditing={onDone}
        value={value}
        onChangeText={onChange}
      />
      <PreviewCard name={value} kind={kind} placeKind={placeKind} city={city} />
    </Ask>
  )
}
