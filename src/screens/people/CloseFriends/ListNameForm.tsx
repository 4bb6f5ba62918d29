/*
 * Asks for a name and either renames the given list or makes a custom one. The done key and the
 * button both run save through once, whose busy state also holds the field still. When the request
 * has worked, the named list goes to the caller through onDone and a toast confirms it.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {Still} from '@/components/forms/Still'
import {BulletList_Stroke2_Corner0_Rounded as Lists} from '@/components/icons/BulletList'
import {H3} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {LONGEST_LIST_NAME} from '@/lib/people/limits'
import type {StoryList} from '@/lib/stories/api/stories'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useCreateStoryListMutation, useUpdateStoryListMutation} from '@/state/stories/queries/lists'

interface Props {
  /** The one that gets another name; without it, a new one is made. */
  list?: StoryList
  onDone: (named: StoryList) => void
}

export function ListNameForm({list, onDone}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  // The id in the key keeps the text of one list from turning up in the form of another; new lists
  // share the key without an id.
  const [name, setName] = useOpenState(`story list ${list?.id ?? ''}`, list?.name ?? '')
  const {isBusy, once} = useOnce()
  const isHere = useIsHere()
  const {mutateAsync: create} = useCreateStoryListMutation()
  const {mutateAsync: rename} = useUpdateStoryListMutation()

  const save = async () => {
    // ' Family ' is saved as 'Family'. A name of nothing but spaces ends here, with no request and
    // no message.
    const wanted = name.trim()
    if (!wanted) return
    try {
      if (list) {
        await rename({listId: list.id, name: wanted})
        // The answer of rename is not used, so the renamed list is put together from the old one
        // and the trimmed name. The answer may come after the form is gone, and a late onDone
        // could change the choice or close a dialog that was opened since.
        if (isHere()) onDone({...list, name: wanted})
      } else {
        const made = await create({name: wanted, type: 'custom'})
        if (isHere()) onDone(made)
      }
      haptic()
      Toast.show(list ? t`The list has a new name.` : t`Your list is ready.`, {type: 'success'})
      // Only success gives PLACED to once; an empty name and a failure give undefined. The text is
      // left as it is after a failure, ready for another try.
      return PLACED
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`That did not work. Please try again.`))
    }
  }
  return (
    <View style={a.gap_lg}>
      <H3>{list ? t`Rename the list` : t`New list`}</H3>
      <Still isOn={isBusy}>
        <FormField
          testID="storyListName"
          autoFocus
          icon={Lists}
          label={t`Name`}
          value={name}
          onChangeText={setName}
          autoCapitalize="sentences"
          maxLength={LONGEST_LIST_NAME}
          returnKeyType="done"
          submitBehavior="submit"
          onSubmitEditing={() => once(save)}
        />
      </Still>
      <SendButton
        testID="saveStoryList"
        label={list ? t`Save` : t`Create`}
        isBusy={isBusy}
        onPress={() => once(save)}
      />
    </View>
  )
}
