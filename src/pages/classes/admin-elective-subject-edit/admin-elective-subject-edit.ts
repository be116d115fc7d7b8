/*
 * One form serves several jobs, told apart by the `type` number it is opened with: that number
 * picks the title, the lists that are needed, the fields that must be filled and the request that
 * saves. `details` seeds the fields for a change; without it they start empty and the id that goes
 * out is 0. Types above 3 concern groups, the others elective subjects. The choices and text
 * signals hold what is entered, and `save` reads them when the form is sent.
 */
import { Component, type OnInit, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import {
  AcademicManagementProvider,
  type ElectiveGroup,
  type ElectiveSubject,
  type StudentElective,
} from '../../../services/academic-management-provider';

/**
 * Keyed by `type`. A number outside 1 to 5 finds no text key, so a further kind needs an entry
 * here and a look at `isGroup`, which goes by size.
 */
const titles: Record<number, TextKey> = {
  1: 'admin_academicmanagent.updateelce',
  2: 'admin_academicmanagent.creelcgrp',
  3: 'admin_academicmanagent.update_elective',
  4: 'admin_academicmanagent.new_group',
  5: 'admin_academicmanagent.updelcgrp',
};

/**
 * Adds an elective subject (`type` is 2) or changes one (3), adds an elective group (4) or changes
 * one (5). What a single student takes (1) is only shown: no request changes it.
 */
@Component({
  selector: 'app-admin-elective-subject-edit',
  imports: [ChoiceField, EmptyNote, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './admin-elective-subject-edit.html',
  styles: `
    .way {
      text-align: center;
    }
  `,
})
export class AdminElectiveSubjectEditPage implements OnInit {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly type = input.required<number>();
  /** The section. */
  readonly batch_id = input.required<string | number>();
  /** Names of class and section. */
  readonly about = input<string>();
  /** What is changed. */
  readonly details = input<Partial<StudentElective & ElectiveSubject & ElectiveGroup>>();

  protected readonly titles = titles;
  /**
   * 3 gives false, 4 and 5 give true. Both the required fields and the request in `save` follow
   * from this.
   */
  protected readonly isGroup = computed(() => this.type() > 3);

  protected readonly group = choice({
    from: offered({
      // A group form has no group to choose: it sends its own id as `elective_group_id`. So the
      // list is wanted for types 1 to 3.
      params: () => !this.isGroup(),
      // The first group may just have been added.
      onEnter: true,
      ask: ({ uniqueid, access_token }) =>
        this.academicManagementProvider.getElectiveGroupList(
          uniqueid,
          this.batch_id(),
          access_token,
        ),
    }),
    list: ({ elective_groups_list }) => elective_groups_list,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /** An elective subject belongs to a group. */
  protected readonly lacksGroup = this.group.isEmpty;
  protected readonly elective = choice({
    from: offered({
      // Types 2 and 3 have the name typed in; a choice among existing electives concerns type 1
      // alone.
      params: () => this.type() === 1,
      ask: ({ uniqueid, access_token }) =>
        this.academicManagementProvider.getElectiveSubjectList(
          uniqueid,
          this.batch_id(),
          access_token,
        ),
    }),
    list: ({ electives_list }) => electives_list,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /**
   * Starts from `details` but can be written to; a new `details` would replace what was typed.
   * `??` turns null or undefined into an empty text and lets 0 through, so a stored 0 shows as
   * "0".
   */
  protected readonly name = linkedSignal(() => String(this.details()?.name ?? ''));
  protected readonly code = linkedSignal(() => String(this.details()?.code ?? ''));
  protected readonly max_weekly_classes = linkedSignal(() =>
    String(this.details()?.max_weekly_classes ?? ''),
  );
  protected readonly credit_hrs = linkedSignal(() => String(this.details()?.credit_hrs ?? ''));

  /**
   * The inputs have no values yet while the fields are being set up, so the ids that are already
   * known are put in here. They are made text first; a missing one becomes the empty text, which
   * means nothing is chosen.
   */
  ngOnInit() {
    this.group.id.set(String(this.details()?.elective_group_id ?? ''));
    this.elective.id.set(String(this.details()?.elective_id ?? ''));
  }

  /**
   * Opens this same page again as type 4 for the same section. No `details` go along, so that form
   * starts empty and creates.
   */
  protected addGroup() {
    const [batch_id, about] = [this.batch_id(), this.about()];
    return this.server.whenOnline(() =>
      this.navigation.push('AdminElectiveSubjectEditPage', { type: 4, batch_id, about }),
    );
  }

  protected readonly save = submission({
    // A group needs all four of its texts, a subject its group and its name but no code. Trimming
    // makes a field of blanks count as empty; the request sends the text as it was typed.
    required: () =>
      this.isGroup()
        ? [this.name(), this.code(), this.max_weekly_classes(), this.credit_hrs()].map((text) =>
            text.trim(),
          )
        : [this.group.id(), this.name().trim()],
    missing: this.texts.get('alerterror.fill_required'),
    ask: ({ uniqueid: user_id, access_token }) => {
      const written = { batch_id: this.batch_id(), name: this.name(), code: this.code() };
      // 0 stands for a new one.
      const id = this.details()?.id ?? 0;
      // `elective_group_id` changes its role between the two requests. Changing elective 12 of
      // group 3 sends 3 there and 12 as `elective_id`; changing group 3 itself sends 3 there and
      // no `elective_id`.
      if (!this.isGroup()) {
        return this.academicManagementProvider.createOrUpdateElecGroupSubject(
          { user_id, elective_group_id: this.group.id(), ...written, elective_id: id },
          access_token,
        );
      }
      const load = { max_weekly_classes: this.max_weekly_classes(), credit_hrs: this.credit_hrs() };
      return this.academicManagementProvider.createOrUpdateElecGroup(
        { user_id, ...written, ...load, elective_group_id: id },
        access_token,
      );
    },
    told: 'toast',
    leadsTo: 'back',
  });
}
