/** What a resident says about a meal. */
export interface FoodFeedbackEntry {
  title: string;
  student_name: string;
  date: string;
  dish_names: string;
  /** The number of stars. */
  ratings: number | string;
  /** With markup. */
  feedback: string;
  /** Address of the attached file, if there is one. */
  attachments?: string | null;
}
