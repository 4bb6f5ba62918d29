/*
 * Provides the two rows of chips in the agent form, one for the office and one for the role.
 * Neither keeps the selection: it comes in as a prop, and a press is passed up. The offices are
 * loaded here, the roles are fixed, and both share the same labelled frame.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a, useTheme} from '@/components/theme'
import type {Role} from '@/lib/distribution/api/types'
import {Chip} from '@/screens/distribution/kit/Chip'
import {useDir} from '@/screens/distribution/kit/dir'
import {useDistributionOffices} from '@/state/distribution/queries/queries'

interface OfficeProps {
  officeId?: string
  /** Nothing when the chosen one is pressed again. */
  onChange: (officeId: string | undefined) => void
}

/**
 * An id that is not among the loaded offices marks no chip as active. Pressing the active chip
 * reports undefined, and the caller decides whether that clears the office; AgentForm goes back to
 * the one it started with.
 */
export function OfficeChoice({officeId, onChange}: OfficeProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {data, isError, refetch} = useDistributionOffices()
  // Loader and error appear only while there is no data, so chips already loaded survive a failed
  // reload.
  return (
    <Choice label={t`Office`}>
      {data?.map(({id, name}) => (
        <Chip
          key={id}
          label={name}
          active={id === officeId}
          onPress={() => onChange(id === officeId ? undefined : id)}
        />
      ))}
      {data?.length === 0 && (
        <Text style={[a.text_sm, text_contrast_medium]}>{t`There are no offices yet.`}</Text>
      )}
      {!data && isError && (
        <LoadError
          variant="row"
          sentence={t`The offices could not be loaded.`}
          onRetry={() => void refetch()}
        />
      )}
      {!data && !isError && <Loader size="md" />}
    </Choice>
  )
}

/**
 * Unlike the office, a role can't be unset: pressing the active chip reports the same role again.
 */
export function RoleChoice({role, onChange}: {role: Role; onChange: (role: Role) => void}) {
  const {t} = useLingui()
  // The keys are the values that are stored, the labels are just for display. Their order here is
  // the order of the chips.
  const roles = {
    agent: t`Agent`,
    super_agent: t`Supervisor`,
    admin: t`Administrator`,
  }
  return (
    <Choice label={t`Role`}>
      {Object.entries(roles).map(([key, label]) => (
        <Chip key={key} label={label} active={key === role} onPress={() => onChange(key)} />
      ))}
    </Choice>
  )
}

/**
 * The label is drawn as text and also names the group, so a screen reader can tell which question
 * the chips answer.
 */
function Choice({label, children}: {label: string; children: ReactNode}) {
  const {row} = useDir()
  return (
    <View role="group" aria-label={label}>
      <TextField.LabelText>{label}</TextField.LabelText>
      <View style={[row, a.flex_wrap, a.gap_sm]}>{children}</View>
    </View>
  )
}
