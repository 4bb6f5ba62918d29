/*
 * Lists the user's projects in one of two modes, chosen by the route. Normally a row opens its
 * project, and the head offers a way to note an idea. With `file` set on the route, a row keeps
 * the assistant's open conversation with that project, and the chevron and the idea button are
 * gone. Waiting or the empty state stands above the rows, which are drawn from whatever projects
 * are there.
 */
import {useLingui} from '@lingui/react/macro'
import {PLACED, useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import {
  SheetButton,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {kindOfProject} from '@/lib/business/kind'
import {isolated, upperFirst} from '@/lib/strings/text'
import {useWhatWord} from '@/screens/business/explore/words'
import {kindIcon} from '@/shell/business/kinds/kind-icon'
import {getAssistantRoom} from '@/state/assistant/rooms/rooms'
import {type PlusProject, usePlusProjects} from '@/state/business/local/plus-projects'
import {useKeepConversationMutation} from '@/state/business/queries/projects'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {PlusHead} from './kit'
import type {PlusPageProps} from './PlusPage'
import {Waiting} from './pieces'

/** All that the user runs, or the question which one a conversation is kept with. */
export function ProjectsPage({route, push}: PlusPageProps) {
  const {t, i18n} = useLingui()
  const whatWord = useWhatWord()
  const {projects: all, isLoading, error, refetch} = usePlusProjects()
  // The name is tested first because only then does the type of the route let `file` be read.
  const isFiling = route.name === 'projects' && !!route.file
  const file = useFile()
  // The backend does not know the others yet.
  const projects = isFiling ? all.filter(({local}) => !local) : all
  return (
    <SheetScroll>
      <PlusHead
        title={isFiling ? t`Keep it with` : t`Projects`}
        plusLabel={t`Note an idea`}
        onPlus={isFiling ? undefined : () => push({name: 'idea'})}
      />
      {isLoading || error ? (
        <Waiting error={error} retry={() => void refetch()} />
      ) : (
        !projects.length && (
          <>
            <SheetNoteText>
              {t`Your shop, your rooms, your kitchen: all that you run appears here.`}
            </SheetNoteText>
            <SheetButton
              tone="strong"
              testID="projectsNew"
              label={t`New project`}
              hint={t`A few questions, and it is ready`}
              onPress={() => push({name: 'new-project'})}
            />
          </>
        )
      )}
      <SheetGroup>
        {projects.map(project => {
          // `local` is used twice: the note says that the project is on this phone alone, where
          // others show their kind in words, and the pushed route carries it so that the project's
          // page knows.
          const {id, title, local, hasStore, vertical, placeKind} = project
          const kind = kindOfProject(project, hasStore)
          return (
            <SheetRow
              key={id}
              testID={`project-${id}`}
              icon={kindIcon(project)}
              label={title || t`Project`}
              note={
                local
                  ? t`On this phone alone`
                  : upperFirst(whatWord({kind, playbook: vertical, placeKind}), i18n.locale)
              }
              hint={isFiling ? t`Keeps the conversation with it` : t`Opens the project`}
              chevron={!isFiling}
              onPress={() =>
                isFiling ? file(project) : push({name: 'project', id, title, ...(local && {local})})
              }
            />
          )
        })}
      </SheetGroup>
    </SheetScroll>
  )
}

/** Gives what keeps the island's open conversation with a project. */
function useFile() {
  const {t} = useLingui()
  const {once} = useOnce()
  const whyNot = useWhyNot()
  const keep = useKeepConversationMutation()
  // Runs through `once`, as a save does, so that one press after another does not keep the
  // conversation twice.
  return ({id, title}: PlusProject) =>
    once(async () => {
      // Read when the row is pressed and not while rendering, so it is the conversation that is
      // open at that moment.
      const {conversation} = getAssistantRoom('ask')
      try {
        // With no conversation open there is nothing to send: no toast appears, and the press
        // still ends as a success.
        if (conversation) {
          await keep.mutateAsync({projectId: id, conversation})
          const name = isolated(title)
          Toast.show(t`The conversation is kept with ${name}`, {type: 'success'})
        }
        // Given back both when the conversation was kept and when there was none. After an error
        // nothing is returned, so `once` can tell a failure from a success and does not have to
        // close the sheet on it.
        return PLACED
      } catch (error) {
        Toast.showError(error, whyNot(error, t`It could not be kept there. Please try again.`))
      }
    }, closePlusSheet)
}
