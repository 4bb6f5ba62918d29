import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useIsHere} from '@/base/useIsHere'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Loader} from '@/components/Loader/Loader'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {backendWords} from '@/lib/errors/texts'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {LONGEST_GROUP_DESCRIPTION, LONGEST_GROUP_NAME} from '@/lib/messages/limits'
import {useOpenState} from '@/state/kept-forms'
import {useSureCreateGroup} from '@/state/messages/groups/create'
import {useBackButton} from '@/state/shell/layers'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {SelectMembersStep} from './SelectMembersStep'

/** Makes a group: first its people, then its name. */
export const GroupChatDialog = ({control}: {control: Dialog.DialogControl}) => (
  <Dialog.Outer control={control} testID="newGroupDialog" nativeOptions={{bottomInset: 0}}>
    <Steps />
  </Dialog.Outer>
)

function Steps() {
  const {t} = useLingui()
  const [picked, setPicked] = useOpenState<AnyProfileView[]>('new group: members', [])
  const [isNaming, setNaming] = useState(false)
  // A group whose answer was lost is corrected also by whoever goes back.
  const make = useSureCreateGroup()
  // Kept for whoever goes back to pick one more.
  const [about, setAbout] = useOpenState<About>('new group', {name: '', description: ''})
  if (isNaming) {
    return (
      <GroupDetailsStep
        members={picked}
        about={about}
        make={make}
        onChange={change => setAbout(now => ({...now, ...change}))}
        onBack={() => setNaming(false)}
      />
    )
  }
  return (
    <SelectMembersStep
      title={t`New group`}
      picked={picked}
      onChange={setPicked}
      action={{label: t`Next`, onPress: () => setNaming(true)}}
    />
  )
}

interface About {
  name: string
  description: string
}

interface Props {
  members: readonly AnyProfileView[]
  about: About
  make: ReturnType<typeof useSureCreateGroup>
  onChange: (change: Partial<About>) => void
  onBack: () => void
}

function useCreate({members, make}: Pick<Props, 'members' | 'make'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const navigation = useNavigation<ScreenNavigation>()
  const queryClient = useQueryClient()
  const [isPending, setPending] = useState(false)
  const busy = useRef(false)
  const isHere = useIsHere()
  const open = (group: MirvakConversation) => {
    queryClient.setQueryData(['own-convo', group.id], group)
    navigation.navigate('GroupConversation', {conversation: group.id})
  }
  const create = async (about: About) => {
    if (busy.current) return
    busy.current = true
    setPending(true)
    try {
      const group = await make({members, ...about})
      if (isHere()) close(() => open(group))
    } catch (error) {
      const failed = t`The group could not be made. Please try again.`
      Toast.showError(error, backendWords(error) ?? failed)
      setPending(false)
      busy.current = false
    }
  }
  return {create, isPending}
}

function GroupDetailsStep({members, about, make, onChange, onBack}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {create, isPending} = useCreate({members, make})
  const {name, description} = about
  const count = members.length + 1
  useBackButton(onBack, !isPending)
  return (
    <>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Name the group`}>
        <View style={a.gap_lg}>
          <View style={a.gap_xs}>
            <H3>{t`Name the group`}</H3>
            <P style={atoms.text_contrast_medium}>{t`Members, with you: ${count}`}</P>
          </View>
          <TextField.Root>
            <TextField.Input
              autoFocus
              testID="groupName"
              label={t`Name`}
              value={name}
              onChangeText={name => onChange({name})}
              maxLength={LONGEST_GROUP_NAME}
            />
          </TextField.Root>
          <TextField.Root>
            <TextField.Input
              testID="groupDescription"
              label={t`What it is about (optional)`}
              value={description}
              onChangeText={description => onChange({description})}
              maxLength={LONGEST_GROUP_DESCRIPTION}
              multiline
              numberOfLines={3}
            />
          </TextField.Root>
          <View style={a.gap_sm}>
            <Button
              testID="createGroup"
              label={t`Make the group`}
              color="primary"
              size="large"
              disabled={!name.trim() || isPending}
              onPress={() => void create(about)}
            >
              <ButtonText>{t`Make the group`}</ButtonText>
              {isPending && <ButtonIcon icon={Loader} />}
            </Button>
            <Button
              label={t`Back`}
              color="secondary"
              size="large"
              disabled={isPending}
              onPress={onBack}
            >
              <ButtonText>{t`Back`}</ButtonText>
            </Button>
          </View>
        </View>
      </Dialog.ScrollableInner>
    </>
  )
}
