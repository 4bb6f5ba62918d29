import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {SheetField, SheetGroup, SheetSwitchRow} from '@/components/MirvakSheet'
import {ABOUT_MAX} from '@/lib/business/limits'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Ask} from '../Ask'
import {BareQuestion} from '../bare'

interface Props {
  value: string
  onChange: (about: string) => void
  postsHere: boolean
  onPostsHere: (on: boolean) => void
}

export function AboutStep({value, onChange, postsHere, onPostsHere}: Props) {
  const {t} = useLingui()
  const isBare = useContext(BareQuestion)
  const haptic = useHaptics()
  return (
    <Ask question={t`What is it about?`} note={t`A line or two for people who come by.`}>
      <SheetField
        testID="wizardAbout"
        placeholder={t`What you do, and for whom`}
        hint={t`It appears under the name`}
        multiline
        autoFocus={!isBare}
        maxLength={ABOUT_MAX}
        value={value}
        onChangeText={onChange}
      />
      <SheetGroup>
        <SheetSwitchRow
          testID="wizardPostsHere"
          label={t`Show my posts on it`}
          note={t`Everybody on the web can then read what you post.`}
          hint={t`Whether the page shows your posts`}
          value={postsHere}
          onChange={on => {
            haptic('Light')
            onPostsHere(on)
          }}
        />
      </SheetGroup>
    </Ask>
  )
}
