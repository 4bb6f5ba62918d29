/*
 * Makes a project from a name, with a goal and a template if the user likes. What is typed in both
 * fields is also the search text for the templates offered below them. Saving sends the trimmed
 * texts, then puts the new project's page in this one's place; a failure leaves the form as it was
 * and shows why. The name alone decides whether the form can be saved, while a goal without a name
 * already counts as unsaved.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import {
  SheetEditor,
  SheetField,
  SheetGroup,
  SheetRow,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {Playbook} from '@/lib/business/api/playbooks'
import {LONGEST_GOAL, NAME_MAX} from '@/lib/business/limits'
import {useProjectKinds} from '@/state/business/local/kinds'
import {useSavePlusProject} from '@/state/business/local/save'
import {useOpenState} from '@/state/kept-forms'
import type {PlusPageProps} from './PlusPage'
import {useLeave, Waiting} from './pieces'

/** A project of a name alone, for whoever wants to think first. */
export function IdeaPage({isTop, back, replace}: PlusPageProps) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const whyNot = useWhyNot()
  const leave = useLeave({isTop, back})
  const {mutateAsync: save} = useSavePlusProject()
  // Both texts live under keys of their own in the kept forms, while the chosen template is plain
  // state and goes when the page unmounts.
  const [title, setTitle] = useOpenState('idea', '')
  const [goal, setGoal] = useOpenState('idea: goal', '')
  const [playbook, setPlaybook] = useState<Playbook | null>(null)
  const {kinds, isLoading} = useProjectKinds(`${title} ${goal}`)

  const make = async () => {
    // No template is sent as null, and a goal left out as an empty text.
    const request = {title: title.trim(), goal: goal.trim(), playbook, vertical: null}
    try {
      // This title is the one that the save gave back and hides the field's title from here on. A
      // set `local` means that the project is on this phone only, and the success text says so.
      const {id, title, local} = await save(request)
      const text = local ? t`Kept on this phone until there is a network` : t`Your project is ready`
      Toast.show(text, {type: 'success'})
      leave(() => {
        // `local` is spread in only when it is set, so the route of a project that the backend has
        // does not carry the key at all.
        replace({name: 'project', id, title, ...(local && {local})})
        // Outside the sheet this page stays below: it must not make the same thing again.
        setTitle('')
        setGoal('')
        setPlaybook(null)
      })
    } catch (error) {
      // Trying again cannot help an account that is at its limit, so this one code gets a text
      // that says what does. Every other error gets the general one.
      const isFull = error instanceof MirvakApiError && error.code === 'PROJECT_LIMIT_REACHED'
      const text = isFull
        ? t`You have as many businesses as one account can have. Delete one, and there is room again.`
        : t`The project was not made. Please try again.`
      Toast.showError(error, whyNot(error, text))
    }
  }
  return (
    <SheetEditor
      title={t`Note an idea`}
      testID="ideaSave"
      dirty={!!title.trim()}
      unsaved={!!(title.trim() || goal.trim())}
      waits
      saving={isBusy}
      onSave={() => once(make)}
    >
      <SheetField
        testID="ideaName"
        label={t`What is it called?`}
        placeholder={t`Sunday bakery`}
        hint={t`You can change it later`}
        autoFocus
        autoCapitalize="sentences"
        maxLength={NAME_MAX}
        value={title}
        onChangeText={setTitle}
      />
      <SheetField
        testID="ideaGoal"
        label={t`What do you want to do with it?`}
        placeholder={t`Sell bread to the neighbours`}
        hint={t`You can leave this out`}
        multiline
        maxLength={LONGEST_GOAL}
        value={goal}
        onChangeText={setGoal}
      />
      {isLoading && <Waiting error={null} retry={() => {}} />}
      {kinds.length > 0 && (
        <>
          <SheetSectionTitle title={t`Begin with a template`} />
          <SheetGroup>
            {kinds.map(kind => {
              // One template is held at a time: pressing another replaces it, and pressing the
              // chosen one again sets null, which makes a project without a template.
              const isChosen = kind.key === playbook?.key
              return (
                <SheetRow
                  key={kind.key}
                  testID={`ideaKind-${kind.key}`}
                  label={kind.title ?? ''}
                  note={kind.tagline}
                  checked={isChosen}
                  many
                  onPress={() => setPlaybook(isChosen ? null : kind)}
                />
              )
            })}
          </SheetGroup>
        </>
      )}
    </SheetEditor>
  )
}
