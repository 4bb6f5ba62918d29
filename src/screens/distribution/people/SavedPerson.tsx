import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import type {CreatedPerson} from '@/lib/distribution/api/types'
import {isolated} from '@/lib/strings/text'
import {Notice} from '@/screens/distribution/kit/Notice'

/** What became of the last person: the code to tell them, and whether they were there already. */
export function SavedPerson({saved: {person, duplicateOf}}: {saved: CreatedPerson}) {
  const {t} = useLingui()
  const code = isolated(person.code)
  return (
    <View style={a.gap_sm}>
      <Notice tone="positive" message={t`Saved. The code is ${code}.`} />
      {duplicateOf && <Double of={duplicateOf} />}
    </View>
  )
}

function Double({of: {code, agentName}}: {of: NonNullable<CreatedPerson['duplicateOf']>}) {
  const {t} = useLingui()
  const there = isolated(code)
  const agent = isolated(agentName || t`an agent without a name`)
  return (
    <Notice
      tone="negative"
      message={t`This may be somebody who is already in the register: ${there}, with ${agent}.`}
    />
  )
}
