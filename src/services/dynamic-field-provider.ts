import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';

/** A form that the server describes. Without status "200" there is none. */
export interface DynamicFormDescriptor extends ApiResponse {
  field_info?: readonly DynamicFormGroup[] | null;
}

/** What stands together under one heading. */
export interface DynamicFormGroup {
  tab_heading: string;
  fields?: readonly DynamicFormField[] | null;
}

export interface DynamicFormField {
  /** The answer goes back under this key. */
  name: string;
  title: string;
  /** "Yes" or "yes": each form knows only its own spelling. */
  required?: string | null;
  /** 1 to 12, also as text. `described-form` tells what each asks for. */
  field_type: number | string;
  /** The choices, unless they are at `option_url`. A box has two: for ticked and for unticked. */
  options?: readonly DynamicOption[] | null;
  /** Whole address of the choices, or of a mobile number's countries. */
  option_url?: string | null;
  /** What the field starts with. */
  value?: string | number | null;
}

export interface DynamicOption {
  /** What goes back; in a list of countries the dialling code, such as "+91". */
  id: string | number;
  name: string;
}

/** It may come without a status. */
export interface DynamicOptions extends Partial<ApiResponse> {
  data?: readonly DynamicOption[] | null;
}

/** Requests about forms that the server describes, and about a child's personal details. */
@Service()
export class DynamicFieldProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** The form with which a parent asks for a change of the child's details. */
  getDynamicFields(userId: string, token: string) {
    const address = this.url.getParentDetailsEditUrl<DynamicFormDescriptor>(userId);
    return this.requests.get(address, { token });
  }

  /** Lists are open to everybody: no token goes to their addresses. */
  getDynamicDropDownValues(address: string) {
    return this.requests.get<DynamicOptions>(address);
  }

  submitParentEditEditRequest(userId: string, form: FormData, token: string) {
    const address = this.url.submitParentDetailsEditUrl(userId);
    return this.requests.post(address, form, { token });
  }
}
